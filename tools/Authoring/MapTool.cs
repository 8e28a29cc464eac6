using Grimtread.Model.Maps;
using Grimtread.Tools.Files;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Grimtread.Tools.Authoring;

/// <summary>The root of a map's authoring components, holding the configuration that they edit.</summary>
public sealed class MapTool : Component, IGizmo
{
    private static readonly Color BoundaryColor = new(0.531f, 0.962f, 0.563f, 0.482f);

    public static string MapsPath => ContentTree.ConfigPath("map.json");

    public required MapConfig MapConfig { get; init; }

    public MapConfig.Identifier MapId => MapConfig.ConfigId;

    public bool DrawBoundingBox { get; set; }

    public void Draw(IGizmoCanvas canvas)
    {
        if (DrawBoundingBox)
            canvas.Box(MapConfig.WorldBoundary.center, MapConfig.WorldBoundary.size, BoundaryColor);
    }
}
