using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Looks ahead along the way of a shot, chooses what will be hit, and hits it when the shot would be there. Nothing is tested for contact
/// on the way: the clients learn the target early, and their picture of the shot ends where the server's does.
/// </summary>
public abstract class TargetedAmmoControl : AmmoControl
{
    private readonly TargetedAmmo _ammo;
    private readonly RaycastHandler _onHit; // kept: every shot casts in every tick
    private Fixture? _found;
    private Vector2 _foundPoint;

    protected TargetedAmmoControl(GameWorld world, TargetedAmmo ammo)
        : base(world, ammo)
    {
        _ammo = ammo;
        _onHit = OnHit;
    }

    /// <summary>Characters that are hit already. The shot no longer notices them.</summary>
    public VictimContainer Victims { get; } = new();

    /// <summary>Hurts the character and what stands around it. The shot ends there, unless it is a piercing one.</summary>
    public void ProcessHitCharacter(Character? victim)
    {
        if (victim == null)
            return;

        Hurt(victim);
        Explode(victim);
        if (_ammo.AmmoConfig.IsCharacterPiercing)
        {
            _ammo.HitTimestamp = 0;
            Victims.Add(victim.CharacterId);
            OnPierced();
            return;
        }

        _ammo.IsAlive = false;
        _ammo.HitTimestamp = Now;
    }

    protected abstract void Hurt(Character victim);

    /// <summary>The shot goes on behind its victim.</summary>
    protected abstract void OnPierced();

    protected virtual bool CanPassThrough(Fixture fixture) =>
        AmmoMovement.CanPassThrough(fixture, TeamIndex) || Victims.Contains(fixture);

    /// <summary>The first thing on the way that stops the shot.</summary>
    protected Fixture? FindOnWay(Vector2 start, Vector2 finish, out Vector2 point)
    {
        _found = null;
        World.FixtureSystem.RayCast(start, finish, HitFilter, _onHit);
        point = _foundPoint;
        return _found;
    }

    /// <summary>The same for a band of rays.</summary>
    protected Fixture? FindOnWay(in RayArea area, out Vector2 point)
    {
        _found = null;
        World.FixtureSystem.RayCast(area, HitFilter, _onHit, null, singleIntersection: true);
        point = _foundPoint;
        return _found;
    }

    /// <summary>Seconds until the shot is there.</summary>
    protected float GetFlightTime(Vector2 point) => Vector2.Distance(_ammo.Position, point) / _ammo.Velocity.Length;

    protected void SetTarget(Fixture fixture)
    {
        (_ammo.TargetCharacterId, _ammo.TargetObstacleId) = fixture.Owner switch
        {
            Character character => (character.CharacterId, (short)0),
            Obstacle obstacle => (0, obstacle.Config.ObstacleId),
            _ => throw new ArgumentOutOfRangeException(nameof(fixture), fixture.FixtureType, "a character or an obstacle is expected"),
        };
    }

    /// <summary>False when the target has left the world: the shot then flies on through everything, up to its range.</summary>
    protected bool HitTarget()
    {
        if (!_ammo.IsCharacterTargetToHit)
        {
            ProcessHitObstacle();
            return true;
        }

        var victim = World.CharacterSystem.GetCharacterById(_ammo.TargetCharacterId);
        ProcessHitCharacter(victim);
        return victim != null;
    }

    private Result OnHit(Fixture fixture, Vector2 intersection)
    {
        if (CanPassThrough(fixture))
            return Result.Continue;

        _found = fixture;
        _foundPoint = intersection;
        return Result.Stop;
    }
}
