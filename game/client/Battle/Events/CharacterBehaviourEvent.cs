using Grimtread.Client.Battle.Characters;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A character view was enabled, disabled, or bound to its character (Setted).</summary>
public sealed class CharacterBehaviourEvent(CharacterBehaviourEvent.ObjectStatus status, StandardCharacterBehaviour character) : Event
{
    public enum ObjectStatus
    {
        Enabled = 0,
        Disabled = 1,
        Setted = 2,
    }

    public ObjectStatus Status => status;

    public StandardCharacterBehaviour Character => character;
}
