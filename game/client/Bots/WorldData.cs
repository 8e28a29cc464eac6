using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots;

/// <summary>The state that all bots of one controller share.</summary>
public sealed class WorldData
{
    /// <summary>
    /// Time after a beginner's death in which the beginner-friendly bots spare that player's weakened vehicle, in milliseconds.
    /// </summary>
    public long HeroKillPeriodInMs { get; set; }

    /// <summary>The owners of the players whom the beginner-friendly bots spare.</summary>
    public HashSet<byte> Beginners { get; } = [];

    /// <summary>The time of each owner's last death in global milliseconds.</summary>
    public Dictionary<byte, long> LastDiedTimestamps { get; } = [];

    /// <summary>Whether the bots let the team of <see cref="HeroTeamIndex"/> win more easily.</summary>
    public bool IsEasyMode { get; set; }

    public byte HeroTeamIndex { get; set; }

    /// <summary>The advance points to which bots have driven first, so that each takes another one.</summary>
    public HashSet<Vector2> FirstGoals { get; } = [];

    /// <summary>Whether the bots may attack the owner's vehicle even when it is weakened.</summary>
    public bool CanKill(byte ownerId) =>
        !Beginners.Contains(ownerId) || TimeInfo.GlobalTimestamp - LastDiedTimestamps.GetValueOrDefault(ownerId) > HeroKillPeriodInMs;
}
