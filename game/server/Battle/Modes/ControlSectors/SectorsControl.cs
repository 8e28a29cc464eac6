/*
 * Links sector ownership to healing and captures to supplies. Each update tests every vehicle's
 * position against the sector polygons and switches its regeneration on or off, so crossing a
 * border or losing a sector takes effect without an event of its own. Destroyed vehicles and
 * captured points arrive through world handlers.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Maps;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>Lets vehicles regenerate only in sectors that their team holds, and throws supplies from a captured point.</summary>
public sealed class SectorsControl
{
    private const float DropDistance = 5;

    /// <summary>
    /// Directions are normalized before use, so each supply lands DropDistance from the point: (1,
    /// 1) becomes an offset of about (3.54, 3.54). Supplies of the same type go to opposite sides.
    /// </summary>
    private static readonly (Vector2 Direction, CollectableType Type)[] CaptureDrops =
    [
        (new Vector2(1, 1), CollectableType.Health),
        (new Vector2(-1, -1), CollectableType.Health),
        (new Vector2(-1, 1), CollectableType.Booster),
        (new Vector2(1, -1), CollectableType.Booster),
    ];

    private readonly List<MapConfig.Sector> _sectors;
    private readonly ChestSpawner _chestSpawner;
    private readonly ControlPointsSystem _controlPoints;
    private readonly HealthRegenerationSystem _regeneration;
    private readonly IReadOnlyList<Vehicle> _vehicles;

    public SectorsControl(GameWorld world, List<MapConfig.Sector> sectors, ChestSpawner chestSpawner)
    {
        _sectors = sectors;
        _chestSpawner = chestSpawner;
        _controlPoints = world.RequireSystem<ControlPointsSystem>();
        _regeneration = world.RequireSystem<HealthRegenerationSystem>();
        // The list is fetched once and read on each update, so it has to keep reflecting the
        // system's current vehicles.
        _vehicles = world.RequireSystem<VehicleSystem>().Vehicles;
        world.AttachHandlers(this);
    }

    public void Update()
    {
        for (var i = 0; i < _vehicles.Count; i++)
        {
            if (IsInOwnSector(_vehicles[i]))
                _regeneration.EnableHeal(_vehicles[i].CharacterId);
            else
                _regeneration.DisableHeal(_vehicles[i].CharacterId);
        }
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => _regeneration.DisableHeal(vehicle.CharacterId);

    [ControlPointCapturedHandler]
    public void OnControlPointCaptured(ControlPoint point, byte teamIndex)
    {
        // A point that passes to nobody was not won by a team, so it throws no supplies.
        if (teamIndex == ControlPoint.Nobody)
            return;

        foreach (var (direction, type) in CaptureDrops)
            _chestSpawner.DropPowerUp(point.Position, point.Position + direction.Normalized * DropDistance, type);
    }

    private bool IsInOwnSector(Vehicle vehicle)
    {
        foreach (var sector in _sectors)
        {
            // The first sector that contains the vehicle decides, even if a later one overlaps it.
            // Outside all sectors the result is false and the vehicle does not heal.
            if (Geometry2d.IsPointInsidePolygon02(vehicle.Position, sector.Vertices))
                return _controlPoints.IsSectorCapturedBy(sector.SectorId, vehicle.TeamIndex);
        }

        return false;
    }
}
