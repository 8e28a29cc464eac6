using Vek.Core.Collections;

namespace Vek.Cloud.Players;

/// <summary>Tracks a player's movement lag in a battle.</summary>
public sealed class GameWorldData
{
    private const int LagSamplesLimit = 10;

    private readonly AverageStack _lags = new(LagSamplesLimit);

    /// <summary>The average of the recent lag samples in milliseconds, or 0 if there are none.</summary>
    public long Lag => (long)_lags.AvgValue;

    public int LagSamplesCount => _lags.SamplesCount;

    public void AddLagResult(long lag) => _lags.AddSample(lag);
}
