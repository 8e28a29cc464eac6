using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots;

/// <summary>The state that all bots of one controller share.</summary>
public sealed class WorldData
{
    /// <summary>
    /// Time after the local player's death in which the beginner-friendly bots spare the player's weakened vehicle, in milliseconds.
    /// </summary>
    public long HeroKillPeriodInMs { get; set; }

    /// <summary>The time of the local player's last death in global milliseconds; 0 before the first.</summary>
    public long LastHeroDiedTimestamp { get; set; }

    public bool IsEasyMode { get; set; }

    public byte HeroTeamIndex { get; set; }

    /// <summary>The advance points to which bots have driven first, so that each takes another one.</summary>
    public HashSet<Vector2> FirstGoals { get; } = [];

    public bool CanKillHero => TimeInfo.GlobalTimestamp - LastHeroDiedTimestamp > HeroKillPeriodInMs;
}
