using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players;
using Grimtread.Server.Storage;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Server;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Queues;

/// <summary>Waits for a match on behalf of one player, and forwards the group's events to the client.</summary>
/// <param name="type">The kind of matchmaking that the waiter uses.</param>
public abstract class MatchWaiter(IMatchMaking matchMaking, MatchMakingType type, IClientPeer peer, BattleOpponent opponent, long token)
{
    private bool _isJoined;

    public long Token => token;

    public BattleOpponent Opponent => opponent;

    public IClientPeer Peer => peer;

    /// <summary>Whether the waiter has delivered its battle, has failed, or its player has quit.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>The prefix of the waiter's log lines: "local" or "global".</summary>
    private string Area => type == MatchMakingType.Local ? "local" : "global";

    private string Kind => type == MatchMakingType.Local ? "local" : "remote";

    /// <summary>Joins a group at the first call.</summary>
    public virtual void Update()
    {
        if (_isJoined || IsStopped)
            return;
        _isJoined = true;
        Join();
    }

    /// <summary>Leaves the group, unless that is ready already.</summary>
    public void Stop()
    {
        if (IsStopped)
            return;
        LogInfo($"{Kind} waiter stopped for user id = {opponent.UserId}");
        IsStopped = true;
        Leave();
    }

    public void OnMatchMakingPendingEvent(Service.MatchMakingPendingEvent pending)
    {
        LogInfo($"{Kind} info event received for user id = {opponent.UserId}; token = {token}");
        if (!IsStopped && pending.PendingOpponents.IsInitialized)
            PushEvent(pending.PendingOpponents.Params.Values<PendingOpponent>());
    }

    public void OnMatchMakingBattleEvent(Service.MatchMakingBattleEvent battle)
    {
        LogInfo($"{Kind} battle event received for user id = {opponent.UserId}; token = {token}");
        if (IsStopped || !battle.PassportParam.IsInitialized || !battle.ServerEndpoint.IsInitialized || !battle.ServerPort.IsInitialized)
            return;

        // A party's token also reaches a member whom the leader left out.
        var configuration = battle.BattleConfiguration.Value;
        if (configuration.BattleOpponents?.Exists(other => other.UserId == opponent.UserId) != true)
            return;

        LogInfo($"passport received for user id = {opponent.UserId}, "
            + $"serverEndpoint = {battle.ServerEndpoint.Value}:{battle.ServerPort.Value}");
        IsStopped = true;
        if (peer.Context is BaseContext context)
            context.Schedule(() => SaveProfile(context));
        SetPassportToStatus(battle.PassportParam.Value); // first, so that it is there when the battle server checks the player
        peer.Send(new MatchMakingBattleEvent
        {
            BattleConfiguration = { Value = configuration },
            RoomPassport = { Value = battle.PassportParam.Value },
        });
    }

    protected static long NewToken() => TimeInfo.GlobalTimestamp + Random.Instance.Range(0, int.MaxValue);

    protected abstract void Join();

    protected abstract void Leave();

    protected void LogInfo(string message) => Log.Info($"{Area} matchmaking :: {message}");

    protected void PushEvent(IEnumerable<PendingOpponent> pendingOpponents)
    {
        var pendingEvent = new MatchMakingPendingEvent { IsGlobalMatchMaking = { Value = type == MatchMakingType.Remote } };
        pendingEvent.PendingOpponents.SetValues(pendingOpponents);
        matchMaking.PushEvent(peer, pendingEvent);
    }

    /// <summary>
    /// Records the battle in the player's presence, which later proves a solo result. The lobby server that hands out the battle does
    /// this: the matchmaking service may still form a group for a request that this server has long given up.
    /// </summary>
    private void SetPassportToStatus(RoomPassport passport)
    {
        var statusEvent = new SetUserStatusEvent();
        var status = statusEvent.UserStatus;
        status.UserId.Value = opponent.UserId;
        status.OnlineStatusCode.Value = (byte)OnlineStatus.MatchMaking;
        status.PassportToken.Value = passport.Token;
        status.PassportTimestamp.Value = TimeInfo.GlobalTimestamp;
        Log.Info($"user status :: passport token set to = {Secret.Mask(passport.Token)} for user id = {opponent.UserId}");
        ServiceBus.Send(statusEvent);
    }

    /// <summary>Saves the profile on the peer's fiber, which owns it. A player who has left meanwhile was saved on leaving.</summary>
    private void SaveProfile(IContext context)
    {
        if (!peer.IsIn(context) || peer.GetProfile() is not { } profile)
            return;
        profile.ProcessedToBattle = true;
        profile.StoreOrDisconnect();
    }
}
