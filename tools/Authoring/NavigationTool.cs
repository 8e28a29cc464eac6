using Grimtread.Model.Maps;
using Grimtread.Tools.Files;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>The root of a map's navigation components, holding the configuration that they edit and its passability grid.</summary>
public sealed class NavigationTool : Component, IGizmo
{
    private static readonly Color Impassable = Color.Hex("#8A1C1C29");
    private static readonly Color HidePoint = Color.Hex("#B6F09A");
    private static readonly Color AdvancePoint = Color.Hex("#2E2A26");

    public static string NavPath => ContentTree.ConfigPath("navi.json");

    public required MapTool MapTool { get; init; }

    public MapConfig.Identifier MapId => MapTool.MapId;

    public NavigationConfig? NavConfig { get; set; }

    /// <summary>The grid built from the configuration; null while that is incomplete.</summary>
    public MapPassability? MapPassability { get; set; }

    public bool DrawPassability { get; set; } = true;

    public bool DrawHidingPoints { get; set; } = true;

    public bool DrawPatrolPoints { get; set; } = true;

    /// <summary>Whether the preview shows the points along which bots advance.</summary>
    public bool DrawPaths { get; set; } = true;

    /// <summary>Rebuilds the grid. Call it after each edit of the configuration.</summary>
    public void Validate()
    {
        ValidateMapPassabilityConfig();
        ValidateMapPassability();
    }

    /// <summary>Replaces weights of the wrong length with an all-impassable grid of the right one.</summary>
    public void ValidateMapPassabilityConfig()
    {
        if (NavConfig?.MapPassabilityConfig is not { IsSectorSizeValid: true } config)
            return;

        var (area, sector) = (config.WorldBoundary, config.SectorSize);
        var count = (int)MathF.Ceiling(area.width / sector.x) * (int)MathF.Ceiling(area.height / sector.y);
        if (config.Data.Length != count)
            config.Data = new byte[count];
    }

    public void ValidateMapPassability()
    {
        if (NavConfig?.MapPassabilityConfig is not { IsSectorSizeValid: true } config)
        {
            MapPassability = null;
            return;
        }

        var isCurrent = MapPassability is { } grid
            && grid.AreaMin == config.WorldBoundary.min && grid.AreaMax == config.WorldBoundary.max && grid.SectorSize == config.SectorSize;
        if (!isCurrent)
            MapPassability = new MapPassability(config);
    }

    public void Draw(IGizmoCanvas canvas)
    {
        if (NavConfig == null)
            return;

        foreach (var sector in DrawPassability && MapPassability != null ? MapPassability.Sectors : [])
        {
            if (!sector.IsPassable)
                canvas.Box(sector.Center, MapPassability!.SectorSize, Impassable);
        }

        Dots(DrawPatrolPoints, NavConfig.PatrolPoints, 0.15f, Color.White);
        Dots(DrawHidingPoints, NavConfig.HidePoints, 0.25f, HidePoint);
        Dots(DrawPaths, NavConfig.AdvancePoints, 0.4f, AdvancePoint);

        void Dots(bool isShown, List<Vector2> points, float radius, Color color)
        {
            foreach (var point in isShown ? points : [])
                canvas.Disc(point, radius, color);
        }
    }
}
