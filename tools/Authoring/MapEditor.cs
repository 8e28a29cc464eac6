/*
 * Loads a map's scene in a headless host and builds two tool trees in it, one for the map config
 * and one for the navigation config. The constructor fills the trees from the configs, after which
 * callers can move markers, look for faults, draw a preview or save. Tools are found by interface
 * among the children of the two roots, so a new tool takes part once it is added there.
 */
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring.Markers;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Toolkit.Battle;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>Opens one map's scene without a window and lays its records out as markers. One editor at a time.</summary>
public sealed class MapEditor : IDisposable
{
    private readonly HeadlessHost _host = new();

    public MapEditor(MapConfigStorage maps, MapConfig.Identifier map, NavigationConfig navigation)
    {
        // The scenes must be registered before one is loaded, and the step lets the loaded scene
        // run a frame before the tools are built.
        MapScenes.Register(() => maps);
        EngineScenes.Load(MapConfig.GetMapScene(map));
        _host.Step();

        // The map must exist in the storage. MapTool comes first because the navigation tool keeps
        // a reference to it.
        MapTool = new SceneObject("map tool").Add(new MapTool { MapConfig = maps.GetConfig(map)! });
        NavigationTool = new SceneObject("navigation tool").Add(new NavigationTool { MapTool = MapTool, NavConfig = navigation });
        AddTools(
            MapTool, new SectorsController(), new ControlPointsController(), new ResourcePointsController(), new PowerUpPointsController(),
            new SpawnPointsController());
        AddTools(NavigationTool, new MinePointsController(), new TurretPointsController(), new HidingAreaTool(), new PatrolPointsTool());
        NavigationTool.Validate();
        MapTool.Object.AllInChildren<IMapConfigTool>().ForEach(tool => tool.LoadData(MapTool.MapConfig));
        NavigationTool.Object.AllInChildren<INavigationConfigTool>().ForEach(tool => tool.LoadData(navigation));
        // Runs only after all tools have loaded, so resource markers are validated with every
        // other marker in place.
        MapTool.Object.AllInChildren<ResourcePointGizmo>().ForEach(marker => marker.Validate());
    }

    public MapTool MapTool { get; }

    public NavigationTool NavigationTool { get; }

    /// <summary>Describes every marker that must not be saved, by its name.</summary>
    public List<string> FindFaults()
    {
        var boundary = MapTool.MapConfig.WorldBoundary;
        var outside = MapTool.Transform.Children.Concat(NavigationTool.Transform.Children)
            .SelectMany(tool => tool.Children)
            .SelectMany(marker => marker.ChildCount > 0 ? marker.Children : [marker])
            .Where(marker => !boundary.Contains(marker.Position.ToVector2()))
            .Select(marker => $"{marker.Parent?.Object.Name}/{marker.Object.Name} at {marker.Position.ToVector2()} is outside the border");
        // Markers that share an id give one message for the group, with all their names joined by
        // "and".
        var twins = MapTool.Object.AllInChildren<ControlPointGizmo>()
            .GroupBy(marker => marker.ControlPoint.Id)
            .Where(group => group.Count() > 1)
            .Select(group => $"{string.Join(" and ", group.Select(marker => marker.Object.Name))} share the id {group.Key}");
        return [.. outside, .. twins];
    }

    /// <summary>Rebuilds both configurations' lists from the markers.</summary>
    public void Save()
    {
        // Each tool overwrites its own list in the config objects that the editor holds.
        MapTool.Object.AllInChildren<IMapConfigTool>().ForEach(tool => tool.SaveData(MapTool.MapConfig));
        NavigationTool.Object.AllInChildren<INavigationConfigTool>().ForEach(tool => tool.SaveData(NavigationTool.NavConfig!));
    }

    public void Draw(IGizmoCanvas canvas)
    {
        // Navigation gizmos are drawn first, so map gizmos lie over them on a canvas that paints
        // in call order.
        foreach (var gizmo in NavigationTool.Object.AllInChildren<IGizmo>().Concat(MapTool.Object.AllInChildren<IGizmo>()))
            gizmo.Draw(canvas);
    }

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Gives each tool its own child object, named after its type. That name appears in the fault
    /// messages.
    /// </summary>
    private static void AddTools(Component root, params ReadOnlySpan<Component> tools)
    {
        foreach (var tool in tools)
            new SceneObject(tool.GetType().Name, root.Transform).Add(tool);
    }
}
