using Grimtread.Model.Messages;
using Vek.Network;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Modes;

/// <summary>A counter per character, such as kills or carried resources, in the order of the first point.</summary>
public sealed class CharacterScores
{
    private readonly OrderedDictionary<Character, short> _scores = [];

    /// <summary>Increments the character's counter and returns the new value.</summary>
    public int Increment(Character character) => _scores[character] = (short)(_scores.GetValueOrDefault(character) + 1);

    /// <summary>Removes the character's counter and returns its value, or 0.</summary>
    public int Remove(Character character) => _scores.Remove(character, out var score) ? score : 0;

    public int Sum(Predicate<Character> filter) => _scores.Where(entry => filter(entry.Key)).Sum(entry => entry.Value);

    /// <summary>A score event that lists all counters. An empty list is sent too, so that clients clear theirs.</summary>
    public ScoreEvent CreateEvent()
    {
        var scoreEvent = NetworkPool.GetOperation<ScoreEvent>();
        scoreEvent.CharactersScore.Set(_scores.Select(static entry =>
        {
            var param = NetworkPool.GetParam<CharacterScoreParam>();
            param.OwnerId.Value = entry.Key.OwnerId;
            param.CharacterId.Value = entry.Key.CharacterId;
            param.Score.Value = entry.Value;
            return param;
        }));
        return scoreEvent;
    }
}
