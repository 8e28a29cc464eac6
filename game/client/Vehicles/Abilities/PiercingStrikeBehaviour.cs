using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A shell that flies through its victims and shows a hit on each.</summary>
public class PiercingStrikeBehaviour : StandardBulletBehaviour
{
    private StandardCharacterBehaviour? _lastVictim;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        _lastVictim = null;
    }

    // Called on every physics step of the overlap.
    protected override void HandleHitWithCharacter(SceneObject character)
    {
        if (character.FindCharacter() is not { } victim || victim == _lastVictim || !IsCollisionPossible(victim))
            return;

        _lastVictim = victim;
        Owner.ObjectFactory().SpawnHit(Transform.Position, true, Direction, 1f);
    }
}
