/*
 * Reads the summon scores from the NPC assistant handler of the world's GameModifierSystem and
 * broadcasts them to the room as one event. OnBattleStart finds the handler and subscribes to it;
 * after that, each score change and each peer that binds triggers a new broadcast.
 */
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes;

/// <summary>Sends the clients each team's progress toward summoning an NPC ally.</summary>
public sealed class NpcAssistantComponent(RoomContext room) : RoomComponent(room), IGameModifierComponent
{
    private GameModifierHandler.NpcAssistant? _gameModifierHandler;

    public void OnBattlePrepare()
    {
    }

    public void OnBattleStart()
    {
        // The cast gives null when the current handler is of another type; then nothing is
        // subscribed, and BroadcastScore only logs.
        _gameModifierHandler = World.RequireSystem<GameModifierSystem>().GameModifierHandler as GameModifierHandler.NpcAssistant;
        _gameModifierHandler?.OnTeamScoreChanged += BroadcastScore;
        BroadcastScore();
    }

    [OnPeerBindHandler]
    public void OnPeerBind(IClientPeer peer) => BroadcastScore();

    private void BroadcastScore()
    {
        // The handler is known only from OnBattleStart on, so a peer that binds earlier triggers
        // no event, just the log entry.
        if (_gameModifierHandler == null)
        {
            Log.Error("npc assistant :: game is not initialized yey");
            return;
        }

        var scoreEvent = NetworkPool.GetOperation<NpcAssistantEvent>();
        scoreEvent.Score.Set(_gameModifierHandler.SummonScore.Select(static entry =>
        {
            var param = NetworkPool.GetParam<NpcAssistantParam>();
            param.TeamIndex.Value = entry.Key;
            param.Score.Value = (short)entry.Value;
            param.Pending.Value = 0;
            param.Require.Value = 0;
            return param;
        }));
        Room.Broadcast(scoreEvent);
    }
}
