using Grimtread.Model.Vehicles;
using Vek.Core.Time;

namespace Grimtread.Model.Social;

public enum OnlineStatus : byte
{
    Undefined = 0,
    LobbyOffline = 1,
    LobbyOnline = 2,
    MatchMaking = 3,
    BattleStarted = 4,
    BattleFinished = 5,
}

/// <summary>Where a user is and what they are doing there.</summary>
public sealed class UserStatus
{
    public int UserId { get; set; }

    public int SessionId { get; set; }

    public OnlineStatus OnlineStatus { get; set; }

    /// <summary>When it was so, in global milliseconds.</summary>
    public long Timestamp { get; set; }

    /// <summary>The address of the user's server.</summary>
    public string ServerHost { get; set; } = string.Empty;

    /// <summary>Where the service bus reaches the user's lobby server.</summary>
    public string ChannelName { get; set; } = string.Empty;

    public string Name { get; set; } = string.Empty;

    public int Trophies { get; set; }

    public int PartySize { get; set; }

    public VehicleConfig.Identifier CurrentVehicleId { get; set; } = VehicleConfig.Identifier.Undefined;

    public int CurrentVehicleLevel { get; set; }

    /// <summary>Does not want to be invited to parties.</summary>
    public bool IsPartyDnD { get; set; }

    /// <summary>The token of the user's battle. It lets its holder in: it is for servers, not for other players, and for no log.</summary>
    public string PassportToken { get; set; } = string.Empty;

    public long PassportTimestamp { get; set; }

    /// <summary>The status of a user of whom nothing was heard.</summary>
    public static UserStatus Default(int userId) => new() { UserId = userId, OnlineStatus = OnlineStatus.LobbyOffline };
}

public static class PlayerStatusExtension
{
    private const long MaxSilence = 15 * 60 * 1000;

    /// <summary>Can be reached now. Who has just finished a battle is on the way and can't.</summary>
    public static bool IsOnline(this UserStatus? status) =>
        status is { ChannelName.Length: > 0 }
        && status.OnlineStatus is OnlineStatus.LobbyOnline or OnlineStatus.MatchMaking or OnlineStatus.BattleStarted
        && TimeInfo.GlobalTimestamp - status.Timestamp <= MaxSilence;
}

public static class OnlineStatusExtention
{
    /// <summary>Lists of friends begin with the lowest.</summary>
    public static int GerSortingOrder(this OnlineStatus status) => status switch
    {
        OnlineStatus.LobbyOnline => 0,
        OnlineStatus.MatchMaking or OnlineStatus.BattleStarted or OnlineStatus.BattleFinished => 1,
        _ => 100,
    };
}
