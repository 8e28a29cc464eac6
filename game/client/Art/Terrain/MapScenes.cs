using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Engine.Hosting;
using Vek.Engine.Meshes;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// Registers a scene for each map. A map's lighting is baked on worker threads, and the last one is kept for the next battle. The scene
/// waits only for a draft, so that the rest of the bake overlaps with matchmaking. Without a window nothing is baked: the scene has only
/// its colliders and components.
/// </summary>
public sealed class MapScenes
{
    // The other cores stay free for the frames, which would otherwise stutter during a bake.
    private static readonly int BackgroundThreads = Math.Max(1, System.Environment.ProcessorCount / 2);

    private readonly Func<MapConfigStorage> _storage;
    private (MapConfig Config, Task<PreparedMap> Preparation, CancellationTokenSource Cancellation)? _latest;

    private MapScenes(Func<MapConfigStorage> storage) => _storage = storage;

    /// <summary>Registers the scenes, to be built from the configuration that the game has loaded by then.</summary>
    public static void Register() => Register(() => Application.Get<MapConfigStorage>(LocalPlayer.Current.Category));

    public static void Register(Func<MapConfigStorage> storage)
    {
        var scenes = new MapScenes(storage);
        foreach (var map in Enum.GetValues<MapConfig.Identifier>().Where(map => map != MapConfig.Identifier.Undefined))
            EngineScenes.Register(MapConfig.GetMapScene(map), () => scenes.Build(map), () => scenes.Prepare(map));
    }

    private static PreparedMap CreateParts(MapConfig config)
    {
        var layout = new MapLayout(config);
        return new PreparedMap(layout, ForestMeshes.Build(layout), Look: null);
    }

    private static PreparedMap Bake(MapConfig config, CancellationToken cancellation)
    {
        var parts = CreateParts(config);
        var baker = new MapBaker(parts.Layout);
        cancellation.ThrowIfCancellationRequested();

        // Screenshots and benchmarks need the final look from the first frame.
        if (EngineScenes.BlocksWhilePreparing)
        {
            var baked = baker.Bake(new ParallelOptions { CancellationToken = cancellation });
            return parts with { Look = new MapLook(baked, Task.FromResult(baked)) };
        }

        var draft = baker.BakeDraft();
        var background = new ParallelOptions { CancellationToken = cancellation, MaxDegreeOfParallelism = BackgroundThreads };
        var final = Task.Run(() => baker.Bake(background), cancellation);
        final.Forget();
        return parts with { Look = new MapLook(draft, final) };
    }

    private Task<PreparedMap> Prepare(MapConfig.Identifier map)
    {
        var config = _storage().GetConfig(map) ?? throw new InvalidOperationException($"map.json has no entry for {map}");
        if (_latest?.Config != config)
        {
            _latest?.Cancellation.Cancel();
            var cancellation = new CancellationTokenSource();
            var preparation = EngineHost.Current is WindowedHost
                ? Task.Run(() => Bake(config, cancellation.Token), cancellation.Token)
                : Task.FromResult(CreateParts(config));
            _latest = (config, preparation, cancellation);
        }

        return _latest.Value.Preparation;
    }

    private void Build(MapConfig.Identifier map)
    {
        var (layout, forests, look) = Prepare(map).GetAwaiter().GetResult(); // done already, unless another map was asked for meanwhile
        new MapSceneBuilder(layout).Build(forests, look);
    }

    private sealed record PreparedMap(MapLayout Layout, Mesh[] Forests, MapLook? Look);
}
