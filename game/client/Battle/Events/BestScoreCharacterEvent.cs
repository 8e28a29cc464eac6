using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>Raised with the character that has the highest positive score.</summary>
public sealed class BestScoreCharacterEvent(int characterId) : Event
{
    public int CharacterId => characterId;
}
