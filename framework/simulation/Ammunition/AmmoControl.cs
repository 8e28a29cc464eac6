using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Ammunition;

/// <summary>What one shot does in its world. Whoever makes one calls <see cref="ObstaclesProximityCheck"/> before its first tick.</summary>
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

    /// <summary>As it was at the shot: it may have left the world since.</summary>
    public Character? OwnerCharacter { get; }

    public byte TeamIndex { get; }

    /// <summary>Whom an area around the shot covers; only for the kinds that have one.</summary>
    public IActionFilter? ActionFilter { get; protected init; }

    /// <summary>From here the range counts.</summary>
    public Vector2 StartPosition { get; set; }

    /// <summary>Up to here the shot looks for something to hit.</summary>
    public Vector2 FinishPosition { get; set; }

    /// <summary>It has flown as far as it can. What does not move at all would never get there, so it counts as arrived.</summary>
    public virtual bool IsOverTheRange =>
        Ammo.Velocity.IsZero || Vector2.SqrDistance(StartPosition, Ammo.Position) >= Range * Range;

    public Fixture.Type HitFilter =>
        Ammo.AmmoConfig.IsObstaclePiercing ? Fixture.Type.Character : Fixture.Type.Character | Fixture.Type.Obstacle;

    protected float Range { get; set; }

    protected static long Now => TimeInfo.GlobalTimestamp;

    /// <summary>One tick of the world.</summary>
    /// <param name="dt">Seconds.</param>
    public abstract void Update(float dt);

    /// <summary>
    /// A muzzle may reach into what stands right before the vehicle. Such a shot starts at the vehicle's centre, so that it meets the enemy
    /// there, or the obstacle, behind which it must not come out.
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

    /// <summary>Hurts every enemy around the shot, if it has an explosion radius.</summary>
    /// <param name="ignoreCharacter">Who was hit directly and has had its damage.</param>
    public void Explode(Character? ignoreCharacter)
    {
        var radius = Ammo.AmmoConfig.ExplosionRadius;
        if (radius <= 0)
            return;

        var damager = World.CharacterSystem.GetCharacterById(Ammo.OwnerCharacterId);
        World.FixtureSystem.Scan(new Circle(Ammo.Position, radius), Fixture.Type.Character, fixture =>
        {
            var victim = (Character)fixture.Owner;
            if (victim != ignoreCharacter && victim.TeamIndex != TeamIndex)
                World.DamageSystem.ProcessDamage(victim, damager, Ammo.Damage, Ammo);

            return Result.Continue;
        });
    }

    public virtual void ProcessHitObstacle()
    {
        Ammo.IsAlive = false;
        Explode(null);
    }

    /// <summary>A shot that has hit something has exploded there already.</summary>
    protected void EndAtRange()
    {
        if (!Ammo.IsAlive || !IsOverTheRange)
            return;

        Explode(null);
        Ammo.IsAlive = false;
    }
}
