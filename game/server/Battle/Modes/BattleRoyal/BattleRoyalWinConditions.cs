/*
 * Follows who is out and ends the battle when too few teams remain. A destroyed vehicle marks its
 * owner as eliminated, gives a connected player an intermediate result, and triggers a count of
 * the teams that still have a living vehicle. A player who is away at that moment is served by
 * OnOwnerReturned instead. One set remembers eliminated owners, the other the users who already
 * have their result.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Server.Battle.Results;
using Vek.Cloud.Players;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.BattleRoyal;

/// <summary>A destroyed player gets a result at once. The battle ends when at most one team is left; time-up has no winner.</summary>
public sealed class BattleRoyalWinConditions : BaseWinConditions
{
    private readonly HashSet<int> _userIdsFinishedBattle = [];
    private readonly HashSet<byte> _eliminatedOwnerIds = [];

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

        _eliminatedOwnerIds.Add(character.OwnerId);
        // Without a peer nothing is sent, but the owner id recorded above lets the player get the
        // result on return.
        if (Room.OwnerComponent.GetPeer(character.OwnerId) is { } peer)
            ProcessIntermediateResult(peer);

        CheckLastAlive();
    }

    /// <summary>Sends the result to a returning player whose vehicle was destroyed meanwhile, so that the client can leave.</summary>
    public void OnOwnerReturned(IClientPeer peer, byte ownerId)
    {
        if (!IsFinished && _eliminatedOwnerIds.Contains(ownerId))
            ProcessIntermediateResult(peer);
    }

    protected override void ProcessBattleResult(BattleResult result)
    {
        result.OpponentsResult!.ForEach(record => record.Points = 0);
        // Users with an intermediate result were already saved by FinishFor, so the final save
        // leaves them out.
        Save(result, [.. result.Opponents!.Select(opponent => opponent.UserId).Except(_userIdsFinishedBattle)]);
    }

    private void ProcessIntermediateResult(IClientPeer peer)
    {
        // Add returns false for a user already in the set, so repeated returns do not send or save
        // the result again.
        if (peer.GetActor() is { } actor && _userIdsFinishedBattle.Add(actor.UserId))
            FinishFor(peer, actor.UserId);
    }

    private void CheckLastAlive()
    {
        var teams = World.CharacterSystem.Characters
            .Where(character => character is Vehicle { Health: > 0 })
            .Select(character => character.TeamIndex)
            .ToHashSet();
        // The finish is scheduled because this runs inside a world event. If no vehicle is left
        // alive, the set is empty and Teams.First is passed as the winner.
        if (teams.Count <= 1)
            Room.Schedule(() => Finish(teams.FirstOrDefault(Teams.First), isTimerUp: false));
    }
}
