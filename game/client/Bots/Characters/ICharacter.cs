using Vek.Core.Collections;
using Vek.Core.Geometry;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A character as bots perceive and steer it, whatever kind of view is behind it.</summary>
public interface ICharacter : IAttackTarget
{
    ViewType Type { get; }

    byte OwnerId { get; }

    int CharacterId { get; }

    /// <summary>Whether the character's owner is a bot. An unknown owner counts as a real player.</summary>
    bool IsBot { get; }

    /// <summary>Whether the character belongs to the local player.</summary>
    bool IsHeroOwner { get; }

    int Health { get; }

    int MaxHealth { get; }

    float HealthRatio { get; }

    float AmmoRatio { get; }

    bool IsAlive { get; }

    bool IsVisible { get; }

    Vector2 InstantVelocity { get; }

    /// <summary>The range of the character's weapon.</summary>
    float Range { get; }

    /// <summary>The distance that the bot keeps from enemies in battle royal, as fractions of the range, or null if it closes in.</summary>
    Range<float>? Standoff { get; }

    byte TeamIndex { get; }

    /// <summary>The resources that the character carries in a resource hunt.</summary>
    int ResourcesInside { get; }

    /// <summary>The character's fighting strength at its current health.</summary>
    float AdvantageFactor { get; }

    /// <summary>Sets the move input; a zero vector stops the character.</summary>
    void Move(Vector2 moveVector);

    void StartAim(Vector2 targetPosition);

    void StopAim();

    /// <summary>Aims and holds the trigger until <see cref="StopAttack"/>.</summary>
    void StartAttack(Vector2 targetPosition);

    void StopAttack();
}
