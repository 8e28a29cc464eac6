using Grimtread.Client.Bots.Characters;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Tests.Bots;

/// <summary>A character that stays where the test puts it and keeps the last input of each kind.</summary>
internal sealed class FakeCharacter : ICharacter
{
    public ViewType Type { get; init; }

    public byte OwnerId { get; init; }

    public int CharacterId { get; init; }

    public byte TeamIndex { get; init; }

    public bool IsHeroOwner { get; init; }

    public bool IsBot => !IsHeroOwner;

    public Vector2 Position { get; set; }

    public int Health { get; set; } = 100;

    public int MaxHealth => 100;

    public float HealthRatio => Health / 100f;

    public float AmmoRatio { get; set; } = 1;

    public bool IsAlive => Health > 0;

    public bool IsVisible { get; set; } = true;

    public bool IsValid => IsAlive && IsVisible;

    public Vector2 InstantVelocity { get; set; }

    public float Range => 10;

    public Range<float>? Standoff { get; set; }

    public int ResourcesInside { get; set; }

    public float AdvantageFactor => HealthRatio;

    public Vector2 MoveInput { get; private set; }

    public Vector2? Aim { get; private set; }

    public bool IsShooting { get; private set; }

    public void Move(Vector2 moveVector) => MoveInput = moveVector;

    public void StartAim(Vector2 targetPosition) => Aim = targetPosition;

    public void StopAim() => Aim = null;

    public void StartAttack(Vector2 targetPosition) => IsShooting = true;

    public void StopAttack() => IsShooting = false;
}
