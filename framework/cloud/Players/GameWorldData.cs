using Vek.Core.Collections;

namespace Vek.Cloud.Players;

/// <summary>How far a player's movements lag behind in the battle.</summary>
public sealed class GameWorldData
{
    private const int LagSamplesLimit = 10;

    private readonly AverageStack _lags = new(LagSamplesLimit);

    /// <summary>The average of the last samples in milliseconds; 0 without any.</summary>
    public long Lag => (long)_lags.AvgValue;

    public int LagSamplesCount => _lags.SamplesCount;

    public void AddLagResult(long lag) => _lags.AddSample(lag);
}
