using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Social.Parties;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using System.Collections;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Network.Client;
using Error = Vek.Cloud.Error;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Waits while the players are gathered and the client moves into the room, then enables the battle.</summary>
internal sealed class WaitBattleStart : SessionEpisode
{
    /// <summary>The timeout from connecting to the battle server until the battle is ready, in milliseconds.</summary>
    private const long RoomTimeout = 5_000;

    /// <summary>Timeout in milliseconds for joining a battle inside this process, which depends on the speed of the machine.</summary>
    private const long LocalRoomTimeout = 60_000;

    /// <summary>The timeout for the first event about a forming group, and for the passport of a full group, in milliseconds.</summary>
    private const long MatchMakingTimeout = 15_000;

    private readonly Stopwatch _matchmakingJoiningStopwatch = Stopwatch.StartNew();
    private readonly Stopwatch _passportStopwatch = Stopwatch.StartNew();
    private readonly Stopwatch _roomJoiningStopwatch = new();

    protected override IEnumerator Run(IArgument? argument)
    {
        // Subscribed before the routine's first step: the first pending event can arrive together with the response that led here.
        Subscribe(CloudEngine.Instance.Events, PartyManager.Instance);
        return Wait();
    }

    private static void OnRoomJoined(IRoom room)
    {
        Log.Info("wait battle start :: joined room");
        new MatchMakingBattleFound(BattleConfigurationStorage.Instance.GetOpponents(), room.Hash).Launch();
    }

    private IEnumerator Wait()
    {
        // Only now: a vehicle that arrived before the battle was created would never get a view.
        if (InventoryManager.Instance.IsIsolatedTutorial)
            IsolatedBattle.Connect(MatchMakingScenario.Instance.DirectPassport!);

        string? timeout;
        while ((timeout = FindTimeout()) == null)
            yield return null;

        Log.Error(timeout);
        FailWithPopup("wait battle start :: failed by timeout");
    }

    private string? FindTimeout()
    {
        // The server drops a group that finds no battle server without notifying its players.
        var config = MatchMakingConfigStorage.ConfigModel;
        if (_matchmakingJoiningStopwatch.ElapsedMilliseconds >= MatchMakingTimeout
            || _passportStopwatch.ElapsedMilliseconds >= config.MaxMatchMakingTime + config.RemoteFailTimeout)
        {
            return "wait battle start :: matchmaking timeout reached";
        }

        var isLocal = NetworkEngine.Instance.ConnectionConfig?.Protocol == ConnectionProtocol.Offline;
        var roomTimeout = isLocal ? LocalRoomTimeout : RoomTimeout;
        return _roomJoiningStopwatch.ElapsedMilliseconds >= roomTimeout ? "wait battle start :: room joining timeout reached" : null;
    }

    private void Subscribe(ICloudEvents events, PartyManager party)
    {
        Keep(new NetworkEventObserver<MatchMakingPendingEvent>(OnPendingEvent));
        Keep(new NetworkEventObserver<ReadyForBattleEvent>(OnReadyForBattleEvent));
        events.OnRoomJoined += OnRoomJoined;
        events.OnJoinRoomFailed += OnJoinRoomFailed;
        events.OnFindRoomFailed += OnFindRoomFailed;
        events.OnScenarioChainStoped += OnScenarioChainStoped;
        events.OnScenarioChainFailed += OnScenarioChainFailed;
        events.OnGameServerPassportReceived += OnPassportReceived;
        events.OnGameServerConnected += _roomJoiningStopwatch.Start;
        events.OnGameServerDisconnected += OnGameServerDisconnected;
        party.OnLeaderLeftMatchMaking += OnLeaderLeftMatchMaking;
        OnEnd(() =>
        {
            events.OnRoomJoined -= OnRoomJoined;
            events.OnJoinRoomFailed -= OnJoinRoomFailed;
            events.OnFindRoomFailed -= OnFindRoomFailed;
            events.OnScenarioChainStoped -= OnScenarioChainStoped;
            events.OnScenarioChainFailed -= OnScenarioChainFailed;
            events.OnGameServerPassportReceived -= OnPassportReceived;
            events.OnGameServerConnected -= _roomJoiningStopwatch.Start;
            events.OnGameServerDisconnected -= OnGameServerDisconnected;
            party.OnLeaderLeftMatchMaking -= OnLeaderLeftMatchMaking;
        });
    }

    private void OnPendingEvent(MatchMakingPendingEvent e)
    {
        var isGroupFull = e.PendingOpponents.Params.Count >= BattleLifecycle.Instance.MapConfig.MaxPlayers;
        if (isGroupFull && _passportStopwatch.IsRunning)
            _matchmakingJoiningStopwatch.Restart();
        else
            _matchmakingJoiningStopwatch.Stop();
    }

    private void OnReadyForBattleEvent(ReadyForBattleEvent e)
    {
        Log.Info("wait battle start :: battle ready event received");

        // Collect the garbage of loading now, behind the waiting screen, and not in the first seconds of the battle.
        GC.Collect();
        BattleLifecycle.Instance.EnableBattle();
        Complete();
    }

    private void OnPassportReceived(RoomPassport? passport)
    {
        _passportStopwatch.Stop();
        _matchmakingJoiningStopwatch.Stop();
    }

    private void OnJoinRoomFailed(Error error)
    {
        RejoinManager.Instance.SkipRejoin();
        FailWithPopup("wait battle start :: room join failed");
    }

    private void OnScenarioChainFailed()
    {
        RejoinManager.Instance.SkipRejoin();
        FailWithPopup("wait battle start :: scenario failed");
    }

    private void OnFindRoomFailed(Error error) => FailWithPopup("wait battle start :: find room failed");

    private void OnScenarioChainStoped() => Fail("wait battle start :: scenario stopped");

    private void OnGameServerDisconnected(int code) =>
        FailWithPopup("wait battle start :: battle server disconnected code = " + code);

    private void OnLeaderLeftMatchMaking() => Fail(JoinMatchMaking.LeaderCancelled);

    private void FailWithPopup(string error)
    {
        MatchMakingFailureNotice.ShowInLobby();
        Fail(error);
    }
}
