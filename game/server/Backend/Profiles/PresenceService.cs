using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Service;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Grimtread.Server.Backend.Profiles;

/// <summary>Tracks which server each user is on. Presence is kept in memory, except for the session id and the passport token.</summary>
public sealed class PresenceService(BackendStore store) : BackendService
{
    /// <summary>The placeholder that other players see instead of the channel name: clients only test it for being non-empty.</summary>
    private const string HiddenChannel = "hidden";

    // Milliseconds.
    private const int AgePeriod = 2000;
    private const long LobbyTimeout = 20_000;
    private const long BattleGrace = 5 * 60_000;
    private const long OfflineLifetime = 60 * 60_000;

    private readonly Dictionary<int, Entry> _users = [];
    private long _runningTime; // milliseconds, without the standstills of this process

    /// <summary>Raised with the user id after every update of a status.</summary>
    public event Action<int>? OnStatusChanged;

    private static long BattleTimeout => BattleGrace + 1000L * Enum.GetValues<MapConfig.Identifier>()
        .Max(map => Application.Get<MapConfigStorage>().GetConfig(map)?.RoundTime ?? 0);

    /// <summary>The user's status with its secrets, for servers only.</summary>
    public UserStatus GetStatus(int userId) => GetEntry(userId).Status;

    /// <summary>The user's status as other players may see it.</summary>
    public UserStatus GetPublicStatus(int userId) => _users.GetValueOrDefault(userId)?.Status is not { } status
        ? UserStatus.Default(userId)
        : new UserStatus
        {
            UserId = userId,
            OnlineStatus = status.OnlineStatus,
            Timestamp = status.Timestamp,
            ChannelName = status.ChannelName.Length > 0 ? HiddenChannel : string.Empty,
            Name = status.Name,
            Trophies = status.Trophies,
            PartySize = status.PartySize,
            CurrentVehicleId = status.CurrentVehicleId,
            CurrentVehicleLevel = status.CurrentVehicleLevel,
            IsPartyDnD = status.IsPartyDnD,
        };

    public bool IsReachable(int userId) =>
        _users.GetValueOrDefault(userId)?.Status is { OnlineStatus: not OnlineStatus.LobbyOffline, ChannelName.Length: > 0 };

    /// <summary>Sends an event to the server that the user is on. It is dropped when the user is offline.</summary>
    public void SendTo(int userId, IServiceEvent serviceEvent)
    {
        if (!IsReachable(userId))
            return;
        serviceEvent.Channel = new PrivateChannel(_users[userId].Status.ChannelName);
        ServiceBus.Send(serviceEvent);
    }

    public void SetPartySize(int userId, int size)
    {
        if (_users.TryGetValue(userId, out var entry))
            entry.Status.PartySize = size;
    }

    [ServiceRequestHandler(ServiceRequestCode.GetUserStatus)]
    public IServiceResponse OnGetUserStatus(IServiceRequest request)
    {
        var userId = ((GetUserStatusRequest)request).UserId.Value;
        var response = CreateResponse<GetUserStatusResponse>(request);
        response.UserStatus.Value = OrFallback(() => GetStatus(userId), UserStatus.Default(userId));
        return response;
    }

    [ServiceEventHandler(ServiceEventCode.SetUserStatus)]
    public void OnSetUserStatus(IServiceEvent serviceEvent)
    {
        var update = ((SetUserStatusEvent)serviceEvent).UserStatus;
        var entry = GetEntry(update.UserId.Value);
        var status = entry.Status;
        if (IsStaleLeave(update, status))
            return;

        Merge(update, status);
        entry.UpdatedAt = _runningTime;
        var session = new StoredSession { SessionId = status.SessionId, PassportToken = status.PassportToken };
        if (session != entry.Stored)
        {
            store.SaveSession(status.UserId, session);
            entry.Stored = session;
        }

        OnStatusChanged?.Invoke(status.UserId);
    }

    /// <summary>Marks users offline whose server has stopped reporting them, and drops those who have been offline for long.</summary>
    /// <param name="elapsed">Milliseconds since the last call. More than the period means that this process stood still.</param>
    [UpdateHandler(AgePeriod)]
    public void AgeStatuses(int elapsed)
    {
        _runningTime += Math.Min(elapsed, AgePeriod);
        var battleTimeout = BattleTimeout;
        foreach (var (userId, entry) in _users)
        {
            var silence = _runningTime - entry.UpdatedAt;
            if (entry.Status.OnlineStatus == OnlineStatus.LobbyOffline)
            {
                if (silence > OfflineLifetime)
                    _users.Remove(userId);
            }
            else if (silence > (entry.Status.OnlineStatus == OnlineStatus.LobbyOnline ? LobbyTimeout : battleTimeout))
            {
                entry.Status.OnlineStatus = OnlineStatus.LobbyOffline;
                OnStatusChanged?.Invoke(userId);
            }
        }
    }

    /// <summary>Whether the update reports that the user has left a server although they have since arrived on another.</summary>
    private static bool IsStaleLeave(UserStatusParam update, UserStatus status) =>
        (OnlineStatus)update.OnlineStatusCode.ValueOrDefault is OnlineStatus.LobbyOffline or OnlineStatus.BattleFinished
        && status is { OnlineStatus: OnlineStatus.LobbyOnline, ChannelName.Length: > 0 }
        && update.ChannelName.ValueOr(status.ChannelName) != status.ChannelName;

    private static void Merge(UserStatusParam update, UserStatus status)
    {
        if ((OnlineStatus)update.OnlineStatusCode.ValueOrDefault is not OnlineStatus.Undefined and var onlineStatus)
            status.OnlineStatus = onlineStatus;
        status.Timestamp = update.Timestamp.ValueOr(status.Timestamp);
        status.SessionId = update.SessionId.ValueOr(status.SessionId);
        status.ServerHost = update.ServerHost.ValueOr(status.ServerHost);
        status.ChannelName = update.ChannelName.ValueOr(status.ChannelName);
        status.Name = update.Name.ValueOr(status.Name);
        status.Trophies = update.Trophies.ValueOr(status.Trophies);
        status.CurrentVehicleId = update.CurrentVehicleId.IsInitialized ? update.CurrentVehicleId.Value : status.CurrentVehicleId;
        status.CurrentVehicleLevel = update.CurrentVehicleLevel.ValueOr(status.CurrentVehicleLevel);
        status.IsPartyDnD = update.IsPartyDnD.ValueOr(status.IsPartyDnD);
        if (update.PassportTimestamp.IsInitialized)
            (status.PassportToken, status.PassportTimestamp) = (update.PassportToken.ValueOrDefault, update.PassportTimestamp.Value);
    }

    private Entry GetEntry(int userId)
    {
        if (_users.TryGetValue(userId, out var entry))
            return entry;

        var session = store.FindSession(userId);
        var status = UserStatus.Default(userId);
        (status.SessionId, status.PassportToken) = (session.SessionId, session.PassportToken);
        return _users[userId] = new Entry(status) { Stored = session, UpdatedAt = _runningTime };
    }

    private sealed class Entry(UserStatus status)
    {
        public UserStatus Status => status;

        /// <summary>The running time at the last report.</summary>
        public required long UpdatedAt { get; set; }

        public required StoredSession Stored { get; set; }
    }
}
