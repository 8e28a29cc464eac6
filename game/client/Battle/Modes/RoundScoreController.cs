/*
 * Holds the scores, the round gold and the wave, taken from two network events observed from
 * OnCreate to OnDestroy. A score event may carry only part of the data, and OnScore keeps the old
 * value of whatever is absent. Team scores are merged from event to event, while character and
 * owner scores are replaced as a whole. ScoreChangedEvent is launched last, so its listeners read
 * the updated state.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Messages;
using Vek.Core.Cleaning;
using Vek.Core.Logging;
using Vek.Network.Client;
using Vek.Simulation.Client;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Keeps the scores and the wave that the battle server reports.</summary>
public sealed class RoundScoreController : ILifecycleListener
{
    /// <summary>
    /// Ordered because GetScore lets the last matching team win; a new score for a known team keeps
    /// its place.
    /// </summary>
    private readonly OrderedDictionary<byte, int> _teamsScore = [];
    private readonly Dictionary<int, int> _charactersScore = [];
    private readonly Dictionary<int, int> _ownersScore = [];
    private readonly CleanableKeeper _observers = new();

    public int MaxScore { get; set; }

    public int HeroScore { get; private set; }

    public int Wave { get; private set; }

    public int RoundGold { get; private set; }

    /// <summary>Scores by team index, in the order in which the teams were first reported.</summary>
    public IReadOnlyDictionary<byte, int> TeamsScore => _teamsScore;

    public IReadOnlyDictionary<int, int> OwnersScore => _ownersScore;

    public int AllyScore => GetScore(isForAlly: true);

    public int EnemyScore => GetScore(isForAlly: false);

    public void OnCreate()
    {
        _observers.Add(new NetworkEventObserver<ScoreEvent>(OnScore));
        // A new wave only sets the property and launches no event from here.
        _observers.Add(new NetworkEventObserver<BattleIOWaveEvent>(e => Wave = e.WaveIndex.Value));
    }

    public void OnDestroy() => _observers.Cleanup();

    public int GetTeamScore(byte teamIndex)
    {
        // An unknown team is logged and gives 0, whereas the character and owner lookups give 0
        // silently.
        if (!_teamsScore.TryGetValue(teamIndex, out var score))
            Log.Error($"no team score for team = {teamIndex}");
        return score;
    }

    public int GetCharacterScore(int characterId) => _charactersScore.GetValueOrDefault(characterId);

    public int GetOwnerScore(int ownerId) => _ownersScore.GetValueOrDefault(ownerId);

    /// <summary>Returns the score of the hero's team, or that of the last other team; 0 without a hero.</summary>
    public int GetScore(bool isForAlly)
    {
        if (OwnerManager.Instance.GetHeroOwner() is not { } hero)
            return 0;

        var result = 0;
        foreach (var (team, score) in _teamsScore)
        {
            // With teams 1, 2 and 3 at 5, 7 and 4 and the hero in team 1, the ally's score is 5
            // and the enemy's is 4, as team 3 overwrites team 2.
            if ((team == hero.TeamIndex) == isForAlly)
                result = score;
        }

        return result;
    }

    private void OnScore(ScoreEvent e)
    {
        if (e.TeamsScore.IsInitialized)
        {
            foreach (var team in e.TeamsScore.Params)
                _teamsScore[team.TeamIndex.Value] = team.Score.Value;
        }

        // The present value is the fallback, so an absent field changes nothing. The cast loses
        // nothing, as the property is set only here.
        HeroScore = e.HeroScore.ValueOr((short)HeroScore);
        RoundGold = e.HeroRoundGold.ValueOr((short)RoundGold);
        if (e.CharactersScore.IsInitialized)
            ReadCharacterScores(e.CharactersScore.Params);
        new ScoreChangedEvent().Launch();
    }

    private void ReadCharacterScores(IReadOnlyList<CharacterScoreParam> entries)
    {
        // The list counts as complete, so a character or owner missing from it falls back to 0 in
        // the lookups.
        _charactersScore.Clear();
        _ownersScore.Clear();
        var (bestScore, bestCharacterId) = (0, 0);
        foreach (var entry in entries)
        {
            // Scores are not summed by owner: if one owner has several entries, the last one
            // stands.
            _charactersScore[entry.CharacterId.Value] = _ownersScore[entry.OwnerId.Value] = entry.Score.Value;
            // The comparison is strict, so the first of equals leads: of 3, 8 and 8 the second
            // entry is taken.
            if (entry.Score.Value > bestScore)
                (bestScore, bestCharacterId) = (entry.Score.Value, entry.CharacterId.Value);
        }

        // Nobody is announced while no score is above 0. Otherwise the event is launched for each
        // list, even if the leader stays the same.
        if (bestScore > 0)
            new BestScoreCharacterEvent(bestCharacterId).Launch();
    }
}
