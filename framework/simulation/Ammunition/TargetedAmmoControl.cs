using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Raycasts along a shot's path to pick its target, and applies the hit at the computed time. There are no contact tests in flight: clients
/// learn the target early, so their view of the shot ends where the server's does.
/// </summary>
public abstract class TargetedAmmoControl : AmmoControl
{
    private readonly TargetedAmmo _ammo;
    private readonly RaycastHandler _onHit; // cached: every shot raycasts every tick
    private Fixture? _found;
    private Vector2 _foundPoint;

    protected TargetedAmmoControl(GameWorld world, TargetedAmmo ammo)
        : base(world, ammo)
    {
        _ammo = ammo;
        _onHit = OnHit;
    }

    /// <summary>The characters already hit, which the shot now ignores.</summary>
    public VictimContainer Victims { get; } = new();

    /// <summary>Applies direct and splash damage. Ends the shot unless it is piercing.</summary>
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

    /// <summary>Called after the shot pierces a victim and continues.</summary>
    protected abstract void OnPierced();

    protected virtual bool CanPassThrough(Fixture fixture) =>
        AmmoMovement.CanPassThrough(fixture, TeamIndex) || Victims.Contains(fixture);

    /// <summary>Returns the first fixture along a segment that stops the shot, or null.</summary>
    protected Fixture? FindOnPath(Vector2 start, Vector2 finish, out Vector2 point)
    {
        _found = null;
        World.FixtureSystem.RayCast(start, finish, HitFilter, _onHit);
        point = _foundPoint;
        return _found;
    }

    /// <summary>Returns the first fixture in a band of rays that stops the shot, or null.</summary>
    protected Fixture? FindOnPath(in RayArea area, out Vector2 point)
    {
        _found = null;
        World.FixtureSystem.RayCast(area, HitFilter, _onHit, null, singleIntersection: true);
        point = _foundPoint;
        return _found;
    }

    /// <summary>Returns the seconds until the shot reaches a point.</summary>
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

    /// <summary>Hits the target. Returns false if it has left the world; the shot then flies through everything to its range.</summary>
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
