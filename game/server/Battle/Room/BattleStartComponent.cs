using Grimtread.Model.Messages;
using Grimtread.Server.Hosting;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>
/// Prepares the battle once the room is loaded. Starts it when all players are there, or the join window has passed, and every peer has
/// confirmed the world configuration or has had enough time to.
/// </summary>
/// <param name="spawners">Called in order after the gameplay has started.</param>
public sealed class BattleStartComponent(
    RoomContext room, RoomConfiguratorComponent configurator, GameplayComponent gameplay, IReadOnlyList<Action> spawners)
    : RoomComponent(room)
{
    /// <summary>Milliseconds for which the assembled players wait for missing confirmations.</summary>
    private const long ConfirmationTimeout = 5000;

    private readonly Stopwatch _joinWindow = Stopwatch.StartNew();
    private readonly Stopwatch _confirmationWait = new();
    private bool _battlePrepared;
    private bool _battleStarted;
    private bool _timeToJoinPassed;
    private bool _playersGathered;
    private bool _roomConfigurated;
    private bool _orvaneConfigSynchronized;

    [UpdateHandler(100)]
    public void Update()
    {
        if (_battleStarted || !configurator.LoadingDone)
            return;

        if (!_battlePrepared)
        {
            _battlePrepared = true;
            gameplay.OnBattlePrepare();
        }

        var requiredPlayers = configurator.Opponents.Count(opponent => !opponent.IsBot);
        SetFlag(ref _timeToJoinPassed, _joinWindow.ElapsedMilliseconds >= GameServerConfig.Gameplay.TimeToRoomJoin, "time to join");
        SetFlag(ref _playersGathered, Room.PlayersComponent.Players.Count == requiredPlayers, "players gathered");
        SetFlag(ref _roomConfigurated, true, "room configurated");
        SetFlag(ref _orvaneConfigSynchronized, Room.ConfigComponent.AreAllPeersSynchronized, "orvane config synchronized");
        if (!_timeToJoinPassed && !_playersGathered)
            return;

        _confirmationWait.Start();
        if (_orvaneConfigSynchronized || _confirmationWait.ElapsedMilliseconds >= ConfirmationTimeout)
            StartBattle();
    }

    private void SetFlag(ref bool flag, bool value, string name)
    {
        if (flag == value)
            return;

        flag = value;
        Log.Info($"Room id = {Room.RoomId} battle start, {name} changed, flags {{ timeToJoinPassed = {_timeToJoinPassed}; "
            + $"playersGathered = {_playersGathered}; roomConfigurated = {_roomConfigurated}; "
            + $"orvaneConfigSynchronized = {_orvaneConfigSynchronized}}}");
    }

    private void StartBattle()
    {
        _battleStarted = true;
        Room.Broadcast(NetworkPool.GetOperation<BattleStartEvent>());
        gameplay.OnBattleStart();
        foreach (var spawn in spawners)
            spawn();
    }
}
