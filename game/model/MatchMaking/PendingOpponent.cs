using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.MatchMaking;

/// <summary>The public details of a participant who has been matched while the search continues.</summary>
[Serializable]
[JsonType("pending_opponent")]
public sealed class PendingOpponent
{
    public PendingOpponent()
    {
    }

    /// <summary>Copies a participant's details; the talent list is shared, not copied.</summary>
    public PendingOpponent(BattleOpponent opponent)
    {
        UserId = opponent.UserId;
        VehicleTrophies = opponent.VehicleTrophies;
        VehicleRank = opponent.VehicleRank;
        VehicleTalents = opponent.VehicleTalents;
        VehicleLevel = opponent.VehicleLevel;
        VehicleExp = opponent.VehicleExp;
        VehicleIdentifier = opponent.VehicleIdentifier;
        TeamIndex = opponent.TeamIndex;
        PlayerName = opponent.PlayerName;
    }

    /// <summary>The user id; negative for a bot.</summary>
    public int UserId { get; set; }

    public int VehicleTrophies { get; set; }

    public int VehicleRank { get; set; }

    public List<short> VehicleTalents { get; set; } = [];

    public int VehicleLevel { get; set; }

    public int VehicleExp { get; set; }

    public VehicleConfig.Identifier VehicleIdentifier { get; set; }

    public byte TeamIndex { get; set; }

    public string PlayerName { get; set; } = string.Empty;

    [JsonIgnore]
    public bool IsBot => UserId < 0;
}
