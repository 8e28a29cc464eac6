using System.Diagnostics.CodeAnalysis;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Simulates fast ammo, which picks its target on the first tick and again after each pierced victim.</summary>
public abstract class FastAmmoControl(GameWorld world, FastAmmo ammo) : TargetedAmmoControl(world, ammo)
{
    private bool _isJustCreated = true;

    public override void Update(float dt)
    {
        if (_isJustCreated)
            DefineTarget();

        _isJustCreated = false;
        ammo.Position += ammo.Velocity * dt;
        if (ammo.IsTargetDefined)
        {
            var isThere = ammo.FastAmmoConfig.IsInstantHit || Now >= ammo.HitTimestamp;
            if (!isThere || HitTarget())
                return;
        }

        EndAtRange();
    }

    protected abstract bool WillHitAnything([NotNullWhen(true)] out Fixture? collisionFixture, out Vector2 collisionPoint);

    protected override void Hurt(Character victim) =>
        World.DamageSystem.ProcessDamage(victim, World.CharacterSystem.GetCharacterById(ammo.OwnerCharacterId), ammo.Damage, ammo);

    protected override void OnPierced()
    {
        ammo.IsTargetDefined = false;
        ammo.TargetCharacterId = 0;
        DefineTarget();
    }

    private void DefineTarget()
    {
        if (!WillHitAnything(out var fixture, out var point))
            return;

        ammo.IsTargetDefined = true;
        ammo.HitTimestamp = Now + TimeInfo.ToMilliseconds(GetFlightTime(point));
        SetTarget(fixture);
    }
}

public sealed class LaserControl(GameWorld world, Laser laser) : FastAmmoControl(world, laser)
{
    protected override bool WillHitAnything([NotNullWhen(true)] out Fixture? collisionFixture, out Vector2 collisionPoint)
    {
        collisionFixture = FindOnPath(Ammo.Position, FinishPosition, out collisionPoint);
        return collisionFixture != null;
    }
}
