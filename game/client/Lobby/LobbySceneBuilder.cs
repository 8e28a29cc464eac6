using Grimtread.Client.Art.Hangar;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby;

/// <summary>Builds the lobby scene: the hangar with its camera, and the canvas on which the lobby's windows open.</summary>
public static class LobbySceneBuilder
{
    /// <summary>Starts baking the hangar in the background. Does nothing in a headless run.</summary>
    public static Task Prepare() => EngineHost.Current is WindowedHost ? HangarHall.Prepare() : Task.CompletedTask;

    public static void Build()
    {
        HangarBuilder.Build();
        if (EngineHost.Current is WindowedHost)
            PreloadArt().Forget();
        var canvas = UIKit.CreateCanvas().Rect;
        UIParticles.Dust(canvas); // on the canvas, so that the hangar at rest is not rendered again
        UIKit.Blocker(canvas).Object.Add(new VehicleRotationArea());
        CameraBlurBehaviour.Create(canvas);
    }

    /// <summary>Renders portraits and decodes key art in the background, so that the screens that show them open at once.</summary>
    private static Task PreloadArt()
    {
        var (vehicles, global) = (VehiclesRegistry.Instance!.Vehicles, GlobalRegistry.Instance!);
        List<Sprite?> art = [.. vehicles.Select(vehicle => vehicle.Icon), .. GameModeWindow.Modes.Select(global.GetGameModeBackground)];
        var options = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, System.Environment.ProcessorCount / 2) };
        return Task.Run(() => Parallel.ForEach(art, options, sprite => sprite?.Preload()));
    }
}
