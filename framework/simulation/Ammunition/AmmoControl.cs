using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>Simulates one shot. Call <see cref="ObstaclesProximityCheck"/> before its first tick.</summary>
public abstract class AmmoControl
{
    protected AmmoControl(GameWorld world, Ammo ammo)
    {
        World = world;
        Ammo = ammo;
        OwnerCharacter = world.CharacterSystem.GetCharacterById(ammo.OwnerCharacterId);
        TeamIndex = world.OwnerSystem.GetOwner(ammo.OwnerId)?.TeamIndex ?? OwnerCharacter?.TeamIndex ?? 0;
        StartPosition = ammo.StartPosition;
        FinishPosition = ammo.FinishPosition;
        Range = ammo.AmmoConfig.Range;
    }

    public GameWorld World { get; }

    public Ammo Ammo { get; }

    /// <summary>The shooter at the time of firing, which may have been destroyed since.</summary>
    public Character? OwnerCharacter { get; }

    public byte TeamIndex { get; }

    /// <summary>Finds the targets in the shot's area of effect. Null for ammo without one.</summary>
    public IActionFilter? ActionFilter { get; protected init; }

    /// <summary>The point from which the range is measured.</summary>
    public Vector2 StartPosition { get; set; }

    /// <summary>The end of the segment that is tested for hits.</summary>
    public Vector2 FinishPosition { get; set; }

    /// <summary>True once the shot has reached its range. A stationary shot would never reach it, so it also counts.</summary>
    public virtual bool IsOverTheRange =>
        Ammo.Velocity.IsZero || Vector2.SqrDistance(StartPosition, Ammo.Position) >= Range * Range;

    public Fixture.Type HitFilter =>
        Ammo.AmmoConfig.IsObstaclePiercing ? Fixture.Type.Character : Fixture.Type.Character | Fixture.Type.Obstacle;

    protected float Range { get; set; }

    protected static long Now => TimeInfo.GlobalTimestamp;

    /// <summary>Advances the shot by one tick.</summary>
    /// <param name="dt">The elapsed time in seconds.</param>
    public abstract void Update(float dt);

    /// <summary>
    /// Moves the shot's start to the vehicle's center if the muzzle reaches into an enemy or obstacle, so that it hits it instead of
    /// appearing behind it.
    /// </summary>
    public virtual void ObstaclesProximityCheck()
    {
        if (OwnerCharacter == null || Ammo is Grenade)
            return;

        var muzzle = Ammo.Position;
        Fixture? between = null;
        World.FixtureSystem.RayCast(OwnerCharacter.Position, muzzle, Fixture.Type.Character | Fixture.Type.Obstacle, (fixture, _) =>
        {
            if (AmmoMovement.CanPassThrough(fixture, TeamIndex))
                return Result.Continue;

            between = fixture;
            return Result.Stop;
        });
        if (between == null)
            return;

        if (between.Owner is Obstacle)
            Ammo.FinishPosition = FinishPosition = muzzle;

        Ammo.Position = Ammo.StartPosition = StartPosition = OwnerCharacter.Position;
    }

    /// <summary>Applies splash damage to all enemies within the explosion radius, if there is one.</summary>
    /// <param name="ignoreCharacter">The character that was hit directly and has already been damaged.</param>
    public void Explode(Character? ignoreCharacter)
    {
        var radius = Ammo.AmmoConfig.ExplosionRadius;
        if (radius <= 0)
            return;

        var damager = World.CharacterSystem.GetCharacterById(Ammo.OwnerCharacterId);
        World.FixtureSystem.Scan(new Circle(Ammo.Position, radius), Fixture.Type.Character, fixture =>
        {
            var victim = (Character)fixture.Owner;
            if (victim != ignoreCharacter && DamageSystem.IsEnemy(TeamIndex, victim))
                World.DamageSystem.ProcessDamage(victim, damager, Ammo.Damage, Ammo);

            return Result.Continue;
        });
    }

    public virtual void ProcessHitObstacle()
    {
        Ammo.IsAlive = false;
        Explode(null);
    }

    /// <summary>Explodes and ends a shot that has reached its range. One that hit something has already exploded.</summary>
    protected void EndAtRange()
    {
        if (!Ammo.IsAlive || !IsOverTheRange)
            return;

        Explode(null);
        Ammo.IsAlive = false;
    }
}
