using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Server.Battle.Results;
using Vek.Cloud.Players;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.BattleRoyal;

/// <summary>A destroyed player gets a result at once. The battle ends when at most one team is left; time-up has no winner.</summary>
public sealed class BattleRoyalWinConditions : BaseWinConditions
{
    private readonly HashSet<int> _userIdsFinishedBattle = [];

    public BattleRoyalWinConditions(RoomContext room)
        : base(room)
    {
        World.AttachHandlers(this);
        SubscribeToTimeUp(() => Finish(Teams.None, isTimerUp: true));
    }

    protected override bool SendsIntermediateFlag => true;

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        if (character is not Vehicle || IsFinished)
            return;

        if (Room.OwnerComponent.GetPeer(character.OwnerId) is { } peer && peer.GetActor() is { } actor
            && _userIdsFinishedBattle.Add(actor.UserId))
        {
            FinishFor(peer, actor.UserId);
        }

        CheckLastAlive();
    }

    protected override void ProcessBattleResult(BattleResult result)
    {
        result.OpponentsResult!.ForEach(record => record.Points = 0);
        Save(result, [.. result.Opponents!.Select(opponent => opponent.UserId).Except(_userIdsFinishedBattle)]);
    }

    private void CheckLastAlive()
    {
        var teams = World.CharacterSystem.Characters
            .Where(character => character is Vehicle { Health: > 0 })
            .Select(character => character.TeamIndex)
            .ToHashSet();
        if (teams.Count <= 1)
            Room.Schedule(() => Finish(teams.FirstOrDefault(Teams.First), isTimerUp: false));
    }
}
