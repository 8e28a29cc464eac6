using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Rooms;

/// <summary>Rate limiter for shots, per character and ammo config.</summary>
internal sealed class FireRate
{
    // When the gun would have fired all its shots so far at its highest rate, as a local timestamp in milliseconds.
    private readonly Dictionary<(int CharacterId, int ConfigId), long> _readyAt = [];

    /// <summary>Checks the limits on the shots in one request and on their mean rate.</summary>
    public bool CanFire(Character shooter, AmmoConfig config, int shots)
    {
        var readyAt = _readyAt.GetValueOrDefault((shooter.CharacterId, config.ConfigId));
        if (shots <= config.MaxShotsPerRequest && readyAt <= TimeInfo.LocalTimestamp + AmmoComponent.TimeImprecision)
            return true;

        Log.Info($"ammo component :: {shots} more shots are too many; character id = {shooter.CharacterId}", 1);
        return false;
    }

    /// <summary>Counts shots that have passed every check.</summary>
    public void Count(Character shooter, AmmoConfig config, int shots)
    {
        var key = (shooter.CharacterId, config.ConfigId);
        var start = Math.Max(TimeInfo.LocalTimestamp, _readyAt.GetValueOrDefault(key));
        _readyAt[key] = start + (long)(1000 * shots / config.MaxShotsPerSecond);
    }
}
