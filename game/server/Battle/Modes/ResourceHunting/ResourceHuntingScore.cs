/*
 * Keeps the number of carried resources per character, driven by the world's collect and destroy
 * events. Both handlers change the counts first and publish afterwards: the score goes to the
 * room, then OnScoreChanged lets the win conditions compare the two team sums.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ResourceHunting;

/// <summary>Counts the resources that each living character carries; a team's score is their sum.</summary>
public sealed class ResourceHuntingScore(RoomContext room, ResourceHuntingSpawner spawner)
{
    private readonly CharacterScores _charactersScore = new();

    public event Action? OnScoreChanged;

    public int Team1Score => _charactersScore.Sum(character => character.TeamIndex == Teams.First);

    /// <summary>
    /// Any team index but the first counts here, so the two sums together cover each counted
    /// character.
    /// </summary>
    public int Team2Score => _charactersScore.Sum(character => character.TeamIndex != Teams.First);

    public ScoreEvent GetScoreEvent() => _charactersScore.CreateEvent();

    [CollectableCollectedHandler]
    public void OnCollectableCollected(CollectableItem item)
    {
        if (room.GameWorldComponent.GameWorld.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        _charactersScore.Increment(collector);
        PublishScore();
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // Takes the character out of the count and yields what it carried: with 3 resources its
        // team loses 3 and the spawner scatters 3. With none, no sum changes, so nothing is sent.
        var carried = _charactersScore.Remove(character);
        if (carried == 0)
            return;

        spawner.SpawnCharactersResources(character, carried);
        PublishScore();
    }

    private void PublishScore()
    {
        room.Broadcast(GetScoreEvent());
        OnScoreChanged?.Invoke();
    }
}
