using Grimtread.Client.Art.Registries;
using Grimtread.Model.Battle.ControlPoints;
using Vek.Engine.Drawing;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>One sector's tile on the minimap.</summary>
public sealed class MinimapSector : SectorDisplay
{
    public static readonly Color DefaultColor = Color.Hex("#1E3153");

    public required Image Tile;

    protected override void Draw(byte team, float blink)
    {
        var target = team == ControlPoint.Nobody ? DefaultColor : GlobalRegistry.Instance!.GetMinimapSectorColor(team);
        Tile.Color = Color.Lerp(DefaultColor, target, Math.Abs(1f - blink));
    }
}
