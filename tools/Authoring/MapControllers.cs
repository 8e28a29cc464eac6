/*
 * Turns the lists of a MapConfig into marker objects and back, with one controller for each list.
 * LoadData empties the controller's object and adds a child marker per record; SaveData replaces
 * the config's list with records made from the markers. Spawn points and chests go through a
 * shared Point and the base class, while the others read their own marker type among the children,
 * so child order becomes record order.
 */
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring.Markers;
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Tools.Authoring;

public sealed class SpawnPointsController : PointsControllerBase, IMapConfigTool
{
    public void LoadData(MapConfig config)
    {
        this.ClearContainer();
        foreach (var spawn in config.SpawnPoints)
        {
            // The record's TeamIndex travels in the point's TeamMask, and ToSpawnPoint makes the
            // record again on save.
            var point = new Point
            {
                X = spawn.X, Y = spawn.Y, Angle = spawn.Angle,
                TeamMask = spawn.TeamIndex, SectorId = spawn.SectorId, TeamMode = spawn.TeamMode,
            };
            AddPoint<PointGizmo>(point, "SpawnPoint");
        }
    }

    public void SaveData(MapConfig config) => config.SpawnPoints = SavePoints(point => point.ToSpawnPoint());
}

public sealed class PowerUpPointsController : PointsControllerBase, IMapConfigTool
{
    public void LoadData(MapConfig config)
    {
        this.ClearContainer();
        foreach (var chest in config.Chests)
        {
            var point = new Point
            {
                X = chest.X, Y = chest.Y, Angle = chest.Angle,
                ChestType = chest.ChestType, GameMode = chest.GameMode, CollectableType = chest.CollectableType,
            };
            AddPoint<PointGizmo>(point, "point").AsChest();
        }
    }

    public void SaveData(MapConfig config) => config.Chests = SavePoints(point => point.ToChestPoint());
}

public sealed class ControlPointsController : PointsControllerBase, IMapConfigTool
{
    public void LoadData(MapConfig config)
    {
        this.ClearContainer();
        // A config without this list loads as if it were empty; saving then gives it a list, even
        // with no markers.
        foreach (var record in config.ControlPoints ?? [])
        {
            var point = new Point { X = record.Position.x, Y = record.Position.y, Radius = record.Radius };
            AddPoint<ControlPointGizmo>(point, "ControlPoint").SetPoint(record);
        }
    }

    public void SaveData(MapConfig config) =>
        config.ControlPoints = [.. this.Markers<ControlPointGizmo>().Select(marker => marker.ToControlPoint())];

    /// <summary>
    /// Leaves the first marker standing and removes the others at the end of the frame. LoadData
    /// uses ClearContainer instead, which removes them all at once.
    /// </summary>
    public override void Clear() => this.ClearAllButFirst();
}

public sealed class ResourcePointsController : Component, IMapConfigTool
{
    public void LoadData(MapConfig config)
    {
        this.ClearContainer();
        // The number is taken before the new object is attached, so names start at
        // ResourcePoint_1. This relies on the old children being gone already.
        foreach (var record in config.ResourcePoints ?? [])
            new SceneObject($"ResourcePoint_{Transform.ChildCount + 1}", Transform).Add<ResourcePointGizmo>().SetPoint(record);
    }

    public void SaveData(MapConfig config) =>
        config.ResourcePoints = [.. this.Markers<ResourcePointGizmo>().Select(marker => marker.ToResourcePoint())];

    public void Clear() => this.ClearAllButFirst();
}

public sealed class SectorsController : Component, IMapConfigTool
{
    public SectorGizmo AddSector(MapConfig.Sector sector)
    {
        var marker = new SceneObject($"sector_{sector.SectorId}", Transform).Add(new SectorGizmo { SectorId = sector.SectorId });
        // Sets the world position, so the marker sits at the origin wherever its parent stands.
        marker.Transform.Position = Vector3.Zero;
        marker.Vertices = sector.Vertices;
        return marker;
    }

    public void LoadData(MapConfig config)
    {
        Clear();
        config.Sectors.ForEach(sector => AddSector(sector));
    }

    public void SaveData(MapConfig config) => config.Sectors = [.. this.Markers<SectorGizmo>().Select(marker => marker.ToSector())];

    /// <summary>
    /// Removes every sector at once, which LoadData needs before it adds the new ones.
    /// </summary>
    public void Clear() => this.ClearContainer();
}
