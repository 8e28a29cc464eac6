using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Engine.Hosting;
using Vek.Engine.Meshes;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// Registers a scene for each map. A map's lighting is baked on worker threads while its scene loads, and the last one is kept for the
/// next battle. Without a window nothing is baked: the scene has only its colliders and components.
/// </summary>
public sealed class MapScenes
{
    private readonly Func<MapConfigStorage> _storage;
    private (MapConfig Config, Task<PreparedMap> Preparation)? _latest;

    private MapScenes(Func<MapConfigStorage> storage) => _storage = storage;

    /// <summary>Registers the scenes, to be built from the configuration that the game has loaded by then.</summary>
    public static void Register() => Register(() => Application.Get<MapConfigStorage>(LocalPlayer.Current.Category));

    public static void Register(Func<MapConfigStorage> storage)
    {
        var scenes = new MapScenes(storage);
        foreach (var map in Enum.GetValues<MapConfig.Identifier>().Where(map => map != MapConfig.Identifier.Undefined))
            EngineScenes.Register(MapConfig.GetMapScene(map), () => scenes.Build(map), () => scenes.Prepare(map));
    }

    private static PreparedMap CreateParts(MapConfig config, bool isBaked)
    {
        var layout = new MapLayout(config);
        return new PreparedMap(layout, ForestMeshes.Build(layout), isBaked ? new MapBaker(layout).Bake() : null);
    }

    private Task<PreparedMap> Prepare(MapConfig.Identifier map)
    {
        var config = _storage().GetConfig(map) ?? throw new InvalidOperationException($"map.json has no entry for {map}");
        if (_latest?.Config != config)
        {
            _latest = EngineHost.Current is WindowedHost
                ? (config, Task.Run(() => CreateParts(config, isBaked: true)))
                : (config, Task.FromResult(CreateParts(config, isBaked: false)));
        }

        return _latest.Value.Preparation;
    }

    private void Build(MapConfig.Identifier map)
    {
        var (layout, forests, baked) = Prepare(map).GetAwaiter().GetResult(); // done already, unless another map was asked for meanwhile
        new MapSceneBuilder(layout).Build(forests, baked);
    }

    private sealed record PreparedMap(MapLayout Layout, Mesh[] Forests, BakedMap? Baked);
}
