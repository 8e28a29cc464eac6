using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Ammunition;

/// <summary>Test fixture with a team 1 vehicle at the origin that shoots along +x at targets added by the test.</summary>
internal sealed class ShootingRange : IDisposable
{
    private readonly Battlefield _battle = new();
    private short _obstacles;

    public ShootingRange() => Shooter = _battle.AddVehicle(Vector2.Zero);

    public Character Shooter { get; }

    public GameWorld World => _battle.World;

    public void Dispose() => _battle.Dispose();

    public void Tick(int count = 1, int milliseconds = Battlefield.TickMilliseconds) => _battle.Tick(count, milliseconds);

    /// <summary>Ticks until at least that much time has passed.</summary>
    public void Pass(int milliseconds) => Tick((milliseconds + Battlefield.TickMilliseconds - 1) / Battlefield.TickMilliseconds);

    /// <summary>Adds an enemy centered at x. A shot along +x hits its side half a vehicle width earlier.</summary>
    public Character AddEnemy(float x, float y = 0) => _battle.AddVehicle(new Vector2(x, y), ownerId: 2, teamIndex: 2);

    public Character AddFriend(float x, float y = 0) => _battle.AddVehicle(new Vector2(x, y));

    public void Move(Character character, float x, float y) =>
        World.CharacterSystem.GetCharacterControl(character.CharacterId)!.TargetMovePoint = new Vector2(x, y);

    /// <summary>Adds a wall or pillar across the line of fire, one unit thick, starting at x.</summary>
    public void AddWall(float x, bool ignoreShooting = false, ShapeType shape = ShapeType.Rectangle) =>
        World.ObstacleSystem.CreateObstacle(new ObstacleConfig
        {
            ObstacleId = ++_obstacles,
            ShapeType = shape,
            CenterPosition = new Vector2(x + 0.5f, 0),
            CircleRadius = 0.5f,
            RectSize = new Vector2(1, 10),
            IgnoreShooting = ignoreShooting,
        });

    public TAmmo Shoot<TAmmo>(AmmoConfig config, float aimX = 10, float aimY = 0, float muzzleX = 0, DataTable? data = null)
        where TAmmo : Ammo => (TAmmo)World.AmmoSystem.CreateAmmo(
            Shooter, new Vector2(muzzleX, 0), new Vector2(aimX, aimY), config, null, data)!;
}
