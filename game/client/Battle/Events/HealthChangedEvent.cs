using Grimtread.Client.Battle.Characters;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A character's health changed by the given value, which is negative for damage.</summary>
public sealed class HealthChangedEvent(StandardCharacterBehaviour objectOwner, int value) : Event
{
    public enum DamageType
    {
        OnSceneObject = 0,
    }

    public StandardCharacterBehaviour ObjectOwner => objectOwner;

    public int Value => value;

    public DamageType Type => DamageType.OnSceneObject;
}
