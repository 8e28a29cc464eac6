using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;

namespace Grimtread.Client.Lobby;

/// <summary>Builds the lobby scene: the hangar with its camera, and the canvas on which the lobby's windows open.</summary>
public static class LobbySceneBuilder
{
    public static void Build()
    {
        HangarBuilder.Build();
        var canvas = UIKit.CreateCanvas().Rect;
        UIKit.Blocker(canvas).Object.Add(new VehicleRotationArea());
        CameraBlurBehaviour.Create(canvas);
    }
}
