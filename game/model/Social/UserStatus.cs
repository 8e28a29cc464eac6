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

/// <summary>A user's presence: their server and their current activity.</summary>
public sealed class UserStatus
{
    public int UserId { get; set; }

    public int SessionId { get; set; }

    public OnlineStatus OnlineStatus { get; set; }

    /// <summary>The time of this status, in global milliseconds.</summary>
    public long Timestamp { get; set; }

    /// <summary>The address of the user's server.</summary>
    public string ServerHost { get; set; } = string.Empty;

    /// <summary>The service bus channel of the user's lobby server.</summary>
    public string ChannelName { get; set; } = string.Empty;

    public string Name { get; set; } = string.Empty;

    public int Trophies { get; set; }

    public int PartySize { get; set; }

    public VehicleConfig.Identifier CurrentVehicleId { get; set; } = VehicleConfig.Identifier.Undefined;

    public int CurrentVehicleLevel { get; set; }

    /// <summary>Do not disturb: whether the user declines party invitations.</summary>
    public bool IsPartyDnD { get; set; }

    /// <summary>
    /// The token that admits its holder to the user's battle. For servers only: never send it to other players or log it.
    /// </summary>
    public string PassportToken { get; set; } = string.Empty;

    public long PassportTimestamp { get; set; }

    /// <summary>Returns the offline status for a user of whom nothing is known.</summary>
    public static UserStatus Default(int userId) => new() { UserId = userId, OnlineStatus = OnlineStatus.LobbyOffline };
}

public static class PlayerStatusExtension
{
    private const long MaxSilence = 15 * 60 * 1000;

    /// <summary>Whether the user can be reached now. A user who has just finished a battle is between servers and can't.</summary>
    public static bool IsOnline(this UserStatus? status) =>
        status is { ChannelName.Length: > 0 }
        && status.OnlineStatus is OnlineStatus.LobbyOnline or OnlineStatus.MatchMaking or OnlineStatus.BattleStarted
        && TimeInfo.GlobalTimestamp - status.Timestamp <= MaxSilence;
}

public static class OnlineStatusExtention
{
    /// <summary>Returns the sort key for friend lists; lower comes first.</summary>
    public static int GerSortingOrder(this OnlineStatus status) => status switch
    {
        OnlineStatus.LobbyOnline => 0,
        OnlineStatus.MatchMaking or OnlineStatus.BattleStarted or OnlineStatus.BattleFinished => 1,
        _ => 100,
    };
}
