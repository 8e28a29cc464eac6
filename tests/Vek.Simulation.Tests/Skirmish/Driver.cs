/*
 * Plays one vehicle from its own copy of position and direction, which overwrites the character's
 * and is sent as a movement message at the end of each Step. Step moves first, then picks the
 * nearest enemy from the new place and shoots at it, and only then copies the results out. Path
 * and Corner carry the route from one frame to the next, while two countdowns in seconds hold back
 * driving and firing.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Simulation.Navigation;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>
/// A simple bot for one vehicle: it drives around the walls, fires all its weapons at the nearest enemy, and picks up items.
/// </summary>
internal sealed class Driver(Character vehicle, NavigationSystem navigation, Random random)
{
    private const float Reload = 0.6f; // seconds
    private const float PickupTime = 0.8f;
    private const int ShotsBetweenVolleys = 10;

    private readonly CharacterMovementData _movement = new();
    private Vector2 _position = vehicle.Position;
    private Vector2 _direction = vehicle.Direction;
    private float _untilShot = Reload;
    private float _rest;
    /// <summary>
    /// A random start makes drivers fire different kinds at the same time.
    /// </summary>
    private int _shots = random.Range(0, Weapons.Count);

    public Character Vehicle => vehicle;

    /// <summary>The path being followed.</summary>
    public List<Vector2> Path { get; private set; } = [];

    /// <summary>Index of the next point of the path.</summary>
    public int Corner { get; private set; }

    private static IOrvane Battle => OrvaneEngine.Instance;

    public void Step(float dt, bool isTruce)
    {
        var moveInput = isTruce ? Vector2.Zero : Drive(dt);
        var enemy = FindEnemy();
        if (enemy != null && !isTruce)
            Shoot(enemy, dt);

        vehicle.Position = _position;
        vehicle.Direction = _direction;
        _movement.Position.Value = _position;
        _movement.Direction.Value = _direction;
        _movement.MoveInput.Value = moveInput;
        _movement.Aim.Value = vehicle.Aim;
        _movement.IsAiming = enemy != null;
        Battle.SendCharacterMovement(vehicle.CharacterId, _movement, instantly: false);
    }

    private Vector2 Drive(float dt)
    {
        _rest -= dt;
        if (_rest > 0)
            return Vector2.Zero;

        // Also true on the first step, when both are still 0 and the path is empty.
        if (Corner >= Path.Count)
            ChoosePath();

        _position = Vector2.MoveTowards(_position, Path[Corner], vehicle.MaxSpeed * dt);
        if (_position != Path[Corner])
        {
            _direction = (Path[Corner] - _position).Normalized;
            return _direction;
        }

        // The last point is reached: wait 0.8 seconds, longer than the 0.3 and 0.5 of the item
        // kinds in Rules, before the next path is chosen.
        if (++Corner == Path.Count)
            _rest = PickupTime;

        return Vector2.Zero;
    }

    /// <summary>Picks a path to the nearest item or to a random point.</summary>
    private void ChoosePath()
    {
        var items = Battle.GetCollectableItems();
        var target = items.Count > 0 && random.Range(0, 2) == 0
            ? items.MinBy(item => Vector2.SqrDistance(item.Position, _position))!.Position
            : new Vector2(random.Range(-38f, 38f), random.Range(-22f, 22f));
        // Drive reads the first point right after this, so an impassable target gives a path of
        // one point, the current position. It is reached at once and followed by the usual rest.
        Path = navigation.IsPassable(target) ? navigation.GetPathAstar(_position, target).Points : [_position];
        Corner = 0;
    }

    private Character? FindEnemy()
    {
        Character? nearest = null;
        foreach (var other in CharacterManager.Instance.Storage.Characters)
        {
            if (other.TeamIndex != vehicle.TeamIndex
                && (nearest == null || Vector2.SqrDistance(other.Position, _position) < Vector2.SqrDistance(nearest.Position, _position)))
                nearest = other;
        }

        return nearest;
    }

    private void Shoot(Character enemy, float dt)
    {
        var delta = enemy.Position - _position;
        // On the same spot there is no direction to normalize, so the last aim stays.
        if (!delta.IsZero)
            vehicle.Aim = delta.Normalized;

        // Counts down only while there is an enemy and no truce.
        _untilShot -= dt;
        if (_untilShot > 0)
            return;

        _untilShot = Reload;
        // Shots 10, 20 and so on are volleys and replace kinds 1, 2 and so on of the nine, so a
        // different kind is left out each time.
        if (++_shots % ShotsBetweenVolleys == 0)
            ShootVolley(enemy.Position);
        else
            Battle.InstantiateAmmo(vehicle, GetWeapon(_shots % Weapons.Count), vehicle.Aim, enemy.Position, "shot", null, 0);
    }

    private void ShootVolley(Vector2 target)
    {
        // Starts and targets are shifted by the same side vector, which keeps the three shots
        // parallel.
        var side = vehicle.Aim.PerpendicularClockwise();
        Vector2[] offsets = [-side, Vector2.Zero, side];
        Vector2[] targets = [target - side, target, target + side];
        Battle.InstantiateGroupAmmo(
            vehicle, GetWeapon(Weapons.Bullet), [0, 1, 2], offsets, targets, [0, 0.1f, 0.2f], updatePosition: true, null, null);
    }

    private AmmoConfig? GetWeapon(int kind) => Battle.GetAmmoConfig(Weapons.GetConfigId(vehicle.OwnerId, kind));
}
