using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Storage;
using Vek.Cloud.Rooms;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes;

/// <summary>
/// Base of the modes' win conditions: it ends the battle, and a mode supplies the triggers and the winner. Never finish from inside a world
/// event: schedule it on the room, or the battle ends in the middle of the world's update.
/// </summary>
public abstract class BaseWinConditions(RoomContext room) : IWinConditions
{
    private readonly GameplayComponent _gameplay = room.RequireComponent<GameplayComponent>();

    public bool IsFinished { get; private set; }

    protected RoomContext Room => room;

    protected GameWorld World => room.GameWorldComponent.GameWorld;

    protected TimerComponent Timer => _gameplay.TimerComponent;

    /// <summary>Whether the final event carries its intermediate flag as false; otherwise the flag is absent.</summary>
    protected virtual bool SendsIntermediateFlag => false;

    /// <summary>Ends the battle. Only the first call has an effect.</summary>
    protected void Finish(int victoryTeamIndex, bool isTimerUp)
    {
        if (IsFinished)
            return;

        IsFinished = true;
        World.RequireSystem<StatisticsSystem>().IsTimerUp = isTimerUp;
        var result = _gameplay.BattleResultCollector.GenerateResults(victoryTeamIndex, isIntermediateResult: false, targetUserId: 0);
        room.RequireComponent<IPassportStorageComponent>().DeletePassport(room.Passport.Token);
        ProcessBattleResult(result);
        room.Broadcast(CreateFinishEvent(result, SendsIntermediateFlag ? false : null));
        World.RequireSystem<BattleLifecycleSystem>().InvokeBattleFinished();
    }

    /// <summary>Ends the battle for one player while it goes on for the others.</summary>
    protected void FinishFor(IClientPeer peer, int userId)
    {
        var result = _gameplay.BattleResultCollector.GenerateResults(Teams.None, isIntermediateResult: true, userId);
        Save(result, [userId]);
        peer.Send(CreateFinishEvent(result, isIntermediate: true));
    }

    /// <summary>Adjusts and saves the final result before it is sent. By default it is saved unchanged for all players.</summary>
    protected virtual void ProcessBattleResult(BattleResult result) => Save(result, mask: null);

    /// <summary>Saves the result, but not for players who were away for most of the battle.</summary>
    /// <param name="mask">The user ids to save the result for; null for all.</param>
    protected void Save(BattleResult result, List<int>? mask)
    {
        var attendance = room.RequireComponent<AttendanceComponent>();
        foreach (var record in result.OpponentsResult!)
            record.TimeInBattle = attendance.GetTime(record.UserId);

        mask ??= result.Opponents!.ConvertAll(opponent => opponent.UserId);
        room.RequireComponent<IBattleResultStorageComponent>()
            .SaveResult(result, mask.FindAll(userId => userId < 1 || attendance.HasTakenPart(userId)));
    }

    /// <summary>Subscribes the handler to the end of both the round and the countdown.</summary>
    protected void SubscribeToTimeUp(Action handler)
    {
        Timer.OnRoundTimeEnd += handler;
        Timer.OnCountdownEnd += handler;
    }

    private static BattleFinishEvent CreateFinishEvent(BattleResult result, bool? isIntermediate)
    {
        var finish = NetworkPool.GetOperation<BattleFinishEvent>();
        finish.BattleResult.Value = result;
        if (isIntermediate is { } flag)
            finish.IsIntermediateResult.Value = flag;

        return finish;
    }
}
