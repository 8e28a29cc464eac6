using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A shell that flies through its victims and shows a hit on each.</summary>
public class PiercingStrikeBehaviour : StandardBulletBehaviour
{
    private readonly List<CharacterBehaviour> _victims = [];

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        _victims.Clear();
        base.Setup(owner, ammo);
    }

    // Called on every physics step of the overlap.
    protected override void HandleHitWithCharacter(SceneObject character)
    {
        if (character.FindCharacter() is { } victim && IsCollisionPossible(victim))
            ShowHit(victim, Transform.Position);
    }

    // At a low frame rate the view can pass a victim without touching it.
    protected override void OnPierced(CharacterBehaviour victim) =>
        ShowHit(victim, victim.Transform.Position with { y = Transform.Position.y });

    private void ShowHit(CharacterBehaviour victim, Vector3 position)
    {
        if (_victims.Contains(victim))
            return;

        _victims.Add(victim);
        Owner.ObjectFactory().SpawnHit(position, true, Direction, 1f);
    }
}
