using Grimtread.Client.Art.Hangar;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Engine.Hosting;

namespace Grimtread.Client.Lobby;

/// <summary>Builds the lobby scene: the hangar with its camera, and the canvas on which the lobby's windows open.</summary>
public static class LobbySceneBuilder
{
    /// <summary>Starts baking the hangar in the background. Does nothing in a headless run.</summary>
    public static Task Prepare() => EngineHost.Current is WindowedHost ? HangarHall.Prepare() : Task.CompletedTask;

    public static void Build()
    {
        HangarBuilder.Build();
        var canvas = UIKit.CreateCanvas().Rect;
        UIParticles.Dust(canvas); // on the canvas, so that the hangar at rest is not rendered again
        UIKit.Blocker(canvas).Object.Add(new VehicleRotationArea());
        CameraBlurBehaviour.Create(canvas);
    }
}
