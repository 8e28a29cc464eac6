using Grimtread.Model.Maps;

namespace Grimtread.Model.MatchMaking;

/// <summary>A battle that the members of a party can choose.</summary>
public sealed class BattleRotationInfo(GameMode gameMode, GameModifier gameModifier, TeamMode teamMode, MapConfig.Identifier mapIdentifier)
{
    public GameMode GameMode { get; set; } = gameMode;

    public GameModifier GameModifier { get; set; } = gameModifier;

    public TeamMode TeamMode { get; set; } = teamMode;

    public MapConfig.Identifier MapIdentifier { get; set; } = mapIdentifier;
}
