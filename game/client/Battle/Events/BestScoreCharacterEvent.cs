using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>Names the character with the highest positive score.</summary>
public sealed class BestScoreCharacterEvent(int characterId) : Event
{
    public int CharacterId => characterId;
}
