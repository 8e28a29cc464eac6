using Grimtread.Client.Session.Requests;
using Grimtread.Client.Social.Parties;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;

namespace Grimtread.Client.Social.Presence;

/// <summary>Keeps the newest presence record of every other user and turns it offline when it gets too old.</summary>
public sealed class UserStatusManager : BaseManager<UserStatusManager>
{
    private const long LobbyOnlineTimeout = 20_000;
    private const long MatchMakingTimeout = 20_000;
    private const long BattleStartedTimeout = 180_000;
    private const long BattleFinishedTimeout = 10_000;
    private const long SweepPeriodMs = 1_000;

    private readonly OrderedDictionary<int, UserStatus> _statuses = [];
    private readonly Stopwatch _timer = Stopwatch.StartNew();

    public UserStatusManager() => _ = new TimingUpdate(OnUpdate, instantStart: true);

    /// <summary>Raised with the user id and the status when a newer record arrives or one times out.</summary>
    public event Action<int, OnlineStatus>? OnUserStatusChanged;

    public UserStatus? GetUserStatus(int userId) => _statuses.GetValueOrDefault(userId);

    public OnlineStatus GetUserOnlineStatus(int userId) =>
        userId == Hero.Instance.UserId ? OnlineStatus.LobbyOnline : GetUserStatus(userId)?.OnlineStatus ?? OnlineStatus.LobbyOffline;

    /// <summary>Stores a received record unless a newer one is held, and returns the newer of the two.</summary>
    public UserStatus RegisterAndValidate(UserStatus status)
    {
        status.OnlineStatus = Validate(status);
        if (GetUserStatus(status.UserId) is { } held)
        {
            if (held.Timestamp >= status.Timestamp)
                return held;

            // For the code that still holds the old object.
            held.OnlineStatus = status.OnlineStatus;
        }

        _statuses[status.UserId] = status;
        Invoke(status);
        return status;
    }

    /// <summary>Returns the current status for a record. An outdated record gets the status of the newest one.</summary>
    public OnlineStatus Validate(UserStatus? status)
    {
        if (status == null)
            return OnlineStatus.LobbyOffline;

        if (GetUserStatus(status.UserId) is { } held && status.Timestamp < held.Timestamp)
            return status.OnlineStatus = held.OnlineStatus;

        var timeout = status.OnlineStatus switch
        {
            OnlineStatus.LobbyOnline => LobbyOnlineTimeout,
            OnlineStatus.MatchMaking => MatchMakingTimeout,
            OnlineStatus.BattleStarted => BattleStartedTimeout,
            OnlineStatus.BattleFinished => BattleFinishedTimeout,
            _ => long.MaxValue,
        };

        return TimeInfo.GlobalTimestamp - status.Timestamp >= timeout ? OnlineStatus.LobbyOffline : status.OnlineStatus;
    }

    /// <summary>Sends the lobby server whether the player ignores party invitations.</summary>
    public void UpdateHeroStatus()
    {
        var request = NetworkPool.GetOperation<UpdateUserStatusRequest>();
        request.IsPartyDnD.Value = PartyManager.Instance.IsIgnoreInvites;
        request.Send();
    }

    public void Invoke(UserStatus status) => OnUserStatusChanged?.Invoke(status.UserId, status.OnlineStatus);

    private void OnUpdate(int deltaTimeInMs)
    {
        if (_timer.ElapsedMilliseconds <= SweepPeriodMs)
            return;

        _timer.Restart();
        for (var i = 0; i < _statuses.Count; i++)
        {
            var status = _statuses.GetAt(i).Value;
            var current = Validate(status);
            if (current == status.OnlineStatus)
                continue;

            status.OnlineStatus = current;
            Invoke(status);
        }
    }
}
