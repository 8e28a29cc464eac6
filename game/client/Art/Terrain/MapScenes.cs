using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Engine.Hosting;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// Registers a scene for each map. A map's lighting is baked on worker threads while its scene loads, and the last one is kept for the
/// next battle. Without a window nothing is baked: the scene has only its colliders and components.
/// </summary>
public sealed class MapScenes
{
    private MapLayout? _layout;
    private Task<BakedMap>? _baking;

    private MapScenes()
    {
    }

    public static void Register()
    {
        var scenes = new MapScenes();
        foreach (var map in Enum.GetValues<MapConfig.Identifier>().Where(map => map != MapConfig.Identifier.Undefined))
            EngineScenes.Register(MapConfig.GetMapScene(map), () => scenes.Build(map), () => scenes.Prepare(map));
    }

    private Task Prepare(MapConfig.Identifier map)
    {
        var config = Application.Get<MapConfigStorage>(LocalPlayer.Current.Category).GetConfig(map)
            ?? throw new InvalidOperationException($"map.json has no entry for {map}");
        if (_layout?.Config != config)
            (_layout, _baking) = (new MapLayout(config), null);

        var layout = _layout;
        return EngineHost.Current is WindowedHost ? _baking ??= Task.Run(() => new MapBaker(layout).Bake()) : Task.CompletedTask;
    }

    private void Build(MapConfig.Identifier map)
    {
        Prepare(map).GetAwaiter().GetResult(); // done already, unless another map was asked for meanwhile
        new MapSceneBuilder(_layout!).Build(_baking?.Result);
    }
}
