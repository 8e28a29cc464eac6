using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Social;

/// <summary>A client's record of one member of its party.</summary>
public sealed class PartyMemberInfo(int userId)
{
    public enum Activity
    {
        Undefined = 0,
        Idle = 1,
        ChoosingVehicle = 2,
        WritingMessage = 3,
        BattleReady = 4,
        BattleLoaded = 5,
        BattleFinished = 6,
        LeavedMatchMaking = 7,
        JoinedMatchMaking = 8,
    }

    public int UserId { get; set; } = userId;

    /// <summary>The member's vehicle; Undefined until the member has reported it.</summary>
    public VehicleConfig.Identifier VehicleConfigId { get; set; } = VehicleConfig.Identifier.Undefined;

    public int VehicleLevel { get; set; }

    public int VehicleTrophies { get; set; }

    public int PlayerTrophies { get; set; }

    public int PlayerLeague { get; set; }

    public List<VehicleInfo>? PlayerVehicles { get; set; }

    public List<BattleRotationInfo>? BattleRotations { get; set; }

    public BattleRotationInfo? SelectedBattleRotation { get; set; }

    public Activity CurrentActivity { get; set; }

    /// <summary>The member's battle record; set once the member is ready for the battle.</summary>
    public BattleOpponent? BattleOpponent { get; set; }

    public OnlineStatus OnlineStatus { get; set; }

    public bool IsOnline => OnlineStatus != OnlineStatus.LobbyOffline;

    /// <summary>Returns the value that the member has reported, or else the one in the member's status.</summary>
    public VehicleConfig.Identifier GetVehicleId() => VehicleConfigId != VehicleConfig.Identifier.Undefined
        ? VehicleConfigId
        : LocalPlayer.Current.FindUserStatus(UserId)?.CurrentVehicleId ?? VehicleConfig.Identifier.Undefined;

    /// <inheritdoc cref="GetVehicleId"/>
    public int GetVehicleLevel() => VehicleConfigId != VehicleConfig.Identifier.Undefined
        ? VehicleLevel
        : LocalPlayer.Current.FindUserStatus(UserId)?.CurrentVehicleLevel ?? VehicleLevel;
}

/// <summary>A vehicle of a party member, for the others to see.</summary>
public sealed class VehicleInfo
{
    public VehicleConfig.Identifier VehicleId { get; set; }

    public byte Level { get; set; }

    public short Trophies { get; set; }
}
