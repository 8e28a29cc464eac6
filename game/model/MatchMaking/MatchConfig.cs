using Grimtread.Model.Maps;
using Grimtread.Model.Vehicles;
using Vek.Core.Json;

namespace Grimtread.Model.MatchMaking;

/// <summary>The battle that a player has chosen, and the vehicle for it.</summary>
[Serializable]
[JsonType("match_config")]
public sealed class MatchConfig
{
    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public TeamMode TeamMode { get; set; }

    public MapConfig.Identifier MapIdentifier { get; set; }

    public long BattleRotationIdentifier { get; set; }

    public VehicleConfig.Identifier VehicleIdentifier { get; set; }

    public byte VehicleSkinId { get; set; }
}
