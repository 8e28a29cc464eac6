using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Collectables;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Core.Chance;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>Places chests on the map's chest points and scatters dropped power-ups clear of obstacles and of each other.</summary>
public sealed class ChestSpawner(RoomContext room)
{
    private const byte NeutralTeam = 255;
    private const float OccupiedDistance = 1;
    private const float DropRadius = 0.5f;
    private const float DropStep = 2;
    private const int MaxDropSteps = 10;

    private readonly GameWorld _world = room.GameWorldComponent.GameWorld;

    /// <param name="restore">Skips the points on which a chest still stands.</param>
    public void SpawnChests(bool restore)
    {
        var battle = room.RequireComponent<RoomConfiguratorComponent>();
        var config = room.ConfigComponent.CharacterConfigStorage.GetConfig(OrvaneConfigurator.ChestPointConfigId())
            ?? throw new InvalidOperationException($"The game mode {battle.GameMode} has no chests.");
        foreach (var chest in battle.Map.Chests)
        {
            if (chest.ChestType != ChestType.Chest || (chest.GameMode != GameMode.Undefined && chest.GameMode != battle.GameMode))
                continue;

            var point = new SpawnPoint(new Vector2(chest.X, chest.Y), chest.Angle);
            if (!restore || !HasChestAt(point.Position))
                _world.CharacterSystem.CreateCharacter(point.Describe(config, ownerId: 0, NeutralTeam, damageMultiplier: 0));
        }
    }

    /// <summary>Drops several power-ups of one type around a character, each at its own random position.</summary>
    public void SpawnCharactersPowerUps(
        Character character, CollectableType type, int count, float distanceMultiplierStart = 1, float distanceMultiplierEnd = 1)
    {
        for (var i = 0; i < count; i++)
            DropPowerUp(character.Position, type, distanceMultiplierStart, distanceMultiplierEnd);
    }

    /// <summary>Drops a power-up within the configured drop radii, which are scaled by a random multiplier from the given range.</summary>
    public void DropPowerUp(Vector2 position, CollectableType type, float distanceMultiplierStart = 1, float distanceMultiplierEnd = 1)
    {
        var config = PlayConfigStorage.PlayConfig.Mode;
        var multiplier = float.Lerp(distanceMultiplierStart, distanceMultiplierEnd, Random.Instance.Range(0f, 1f));
        var target = Random.Instance.PointFromCircle(position, multiplier * config.DropRadiusMin, multiplier * config.DropRadiusMax);
        DropPowerUp(position, ValidatePoint(target, position, GameConfigStorage.ConfigModel.ControlSectors.SizeRadius), type);
    }

    /// <summary>Throws a power-up at a target. While the spot is taken, it flies on in the same direction, but not into a wall.</summary>
    public void DropPowerUp(Vector2 from, Vector2 to, CollectableType type)
    {
        var step = (to - from).Normalized * DropStep;
        var items = _world.CollectableSystem.Collectables;
        for (var i = 0; i < MaxDropSteps && IsTaken(to, items); i++)
        {
            // Behind the map's border it would be out of reach.
            if (IsFree(to, DropRadius) && !IsFree(to + step, DropRadius))
                break;

            to += step;
        }

        room.SpawnCollectable(CollectableSpawning.GetConfigId(type), from, to).SetIsVehicleDrop();
    }

    /// <summary>Pulls a drop point back in front of obstacles; falls back to the start when there is no space.</summary>
    public Vector2 ValidatePoint(Vector2 endPoint, Vector2 startPoint, float radius)
    {
        var point = _world.FixtureSystem.StopAtObstacle(startPoint, endPoint, radius * 0.5f);
        return IsFree(point, radius * 0.4f) ? point : startPoint;
    }

    private bool HasChestAt(Vector2 position) =>
        _world.CharacterSystem.Characters.Any(other => other is Chest && Vector2.Distance(other.Position, position) <= OccupiedDistance);

    private bool IsTaken(Vector2 position, List<CollectableItem> items) =>
        items.Exists(item => Vector2.Distance(item.Position, position) < OccupiedDistance) || !IsFree(position, DropRadius);

    private bool IsFree(Vector2 position, float radius) => _world.RequireSystem<MapSystem>().IsFree(position, radius);
}
