using Grimtread.Client.Art.Terrain;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.UI;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Builds the minimap of a map: sector tiles, the terrain over them, the sectors' letters and the vehicle markers.</summary>
internal static class MinimapTemplate
{
    private const float Height = 300f;
    private const float Border = 9f;
    private const float MarkerSize = 17f;

    public static MinimapWidget Build(Transform parent, BattleSession battle)
    {
        var map = battle.MapConfig;
        var extent = map.MapSizeBB - map.MapSizeAA;
        var size = new Vector2(Height * extent.x / extent.y, Height);
        var root = UIFactory.Box(parent, "minimap").At(Alignment.TopRight, -24f, -24f, size.x + 2f * Border, size.y + 2f * Border);
        root.FadingOverHero();
        var ground = UIKit.Solid(root, Theme.PanelDeep).Filling(Border - 1f).Rect;
        var art = new MinimapArt(map, size);
        var tiles = UIFactory.Box(ground, "tiles").At(0f, 0f, size.x, size.y);
        tiles.AddGroup(0.45f);
        foreach (var sector in map.Sectors)
        {
            var tile = Layer(tiles, art.Tile(sector)).Tinted(MinimapSector.DefaultColor);
            tile.Object.Add(new MinimapSector { Tile = tile, Place = sector.SectorId, Registry = battle.ControlPointsRegistry });
        }

        var flip = UIFactory.Box(ground, "flip").At(0f, 0f, size.x, size.y);
        Layer(flip, art.Terrain(MapScenery.Load(map.ConfigId)));
        var letters = UIFactory.Box(ground, "letters").At(0f, 0f, size.x, size.y);
        foreach (var point in map.ControlPoints ?? [])
        {
            var position = MinimapPlayer.Project(map, point.Position) * size - size / 2f;
            HudParts.Title(letters, ControlSectorsPointWidget.LetterOf(point.Id), 22f).OverScene().At(position.x, position.y, 32f, 32f);
        }

        var players = UIKit.Group(flip, "players");
        var markers = Enumerable.Range(0, Math.Max(map.MaxPlayers, 2 * map.TeamSize)).Select(_ => Marker(players, map)).ToArray();
        HudParts.Art(root, "frame").Filling();
        return root.Object.Add(new MinimapWidget { Root = root, ContainerFlip = flip, Markers = markers });
    }

    private static Image Layer(RectTransform parent, Sprite sprite) =>
        UIKit.Group(parent, sprite.Name).Object.Add(new Image { Sprite = sprite, CatchesPointer = false });

    private static MinimapPlayer Marker(RectTransform players, MapConfig map)
    {
        var dot = HudParts.Art(players, "hud-disc").At(Alignment.BottomLeft, 0f, 0f, MarkerSize, MarkerSize).Hidden();
        return dot.Object.Add(new MinimapPlayer { Dot = dot, Map = map });
    }
}
