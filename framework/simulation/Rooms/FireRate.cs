using System.Runtime.InteropServices;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Rooms;

/// <summary>Rate limiter for shots, per character and ammo config.</summary>
internal sealed class FireRate
{
    private const long Second = 1000;

    private readonly Dictionary<(int CharacterId, int ConfigId), (long Start, int Shots)> _seconds = [];

    /// <summary>Checks the per-request and per-second shot limits.</summary>
    public bool CanFire(Character shooter, AmmoConfig config, int shots)
    {
        if (shots <= config.MaxShotsPerRequest && RunningSecond(shooter, config).Shots + shots <= config.MaxShotsPerSecond)
            return true;

        Log.Info($"ammo component :: {shots} more shots are too many; character id = {shooter.CharacterId}", 1);
        return false;
    }

    /// <summary>Counts shots that have passed every check.</summary>
    public void Count(Character shooter, AmmoConfig config, int shots) => RunningSecond(shooter, config).Shots += shots;

    private ref (long Start, int Shots) RunningSecond(Character shooter, AmmoConfig config)
    {
        var now = TimeInfo.LocalTimestamp;
        ref var second = ref CollectionsMarshal.GetValueRefOrAddDefault(_seconds, (shooter.CharacterId, config.ConfigId), out _);
        if (now - second.Start >= Second)
            second = (now, 0);

        return ref second;
    }
}
