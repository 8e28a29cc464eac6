/*
 * Loads one whole map and frames it from above with a narrow camera. The map configuration is
 * registered before the scene is loaded, and its boundary then sets the camera's place.
 */
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Grimtread.Gallery;

public sealed class MapScene : GalleryScene
{
    public override string Name => "map";

    public override string Summary =>
        $"A whole map from above: map [{string.Join(" | ", Enum.GetValues<MapConfig.Identifier>().Where(map => map >= 0))}]";

    public override float ScreenshotSeconds => 0.1f;

    public override void Build()
    {
        // Element 0 is the program itself, so this is the word after the scene's name. A missing
        // or unknown name falls back to the map below.
        var name = Environment.GetCommandLineArgs().ElementAtOrDefault(2);
        var map =
            Enum.TryParse<MapConfig.Identifier>(name, ignoreCase: true, out var chosen) ? chosen : MapConfig.Identifier.TeamDeathMatch01;
        var maps = new MapConfigStorage();
        maps.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", "map.json")), 1);
        MapScenes.Register(() => maps);
        EngineScenes.LoadAdditive(MapConfig.GetMapScene(map));

        var bounds = maps.GetConfig(map)!.WorldBoundary;
        var focus = new Vector3(bounds.center.x, 0f, bounds.center.y - 3f);
        var camera = new SceneObject("camera").Add(new Camera { FieldOfView = 20f, Near = 100f, Far = 500f });
        // Distance grows with the map: a height of 40 puts the camera 102 up and 60 back, about
        // 118 away and so beyond the near plane at 100.
        camera.Transform.Position = focus + new Vector3(0f, 2.55f, -1.5f) * bounds.height;
        camera.Transform.LookAt(focus);
    }
}
