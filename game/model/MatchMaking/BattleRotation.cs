using Grimtread.Model.Maps;

namespace Grimtread.Model.MatchMaking;

/// <summary>A mode and map that are on offer for a limited time.</summary>
public sealed class BattleRotation
{
    public int SlotIndex { get; set; }

    public int ModeIndex { get; set; }

    public MapConfig.Identifier MapIdentifier { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public List<TeamMode> TeamModes { get; set; } = [];

    /// <summary>The creation time in global milliseconds, like the other timestamps.</summary>
    public long CreatedTimestamp { get; set; }

    public long ActivateTimestamp { get; set; }

    public long EndTimestamp { get; set; }

    public override string ToString() =>
        $"{{ map = {MapIdentifier}, game mode = {GameMode}, modifier = {GameModifier}, "
        + $"team modes count = {TeamModes.Count}, end_timestamp = {EndTimestamp} }}";
}
