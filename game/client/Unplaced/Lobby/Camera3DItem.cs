/*
 * Places a vehicle's lobby model in front of its own camera, whose picture goes to a texture given
 * by the caller. Build leaves the camera off, SetVehicle adds the model as a child of the rig, and
 * SetRenderTexture starts the rendering.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>A camera rig that renders one vehicle into a texture, which it destroys with itself.</summary>
public sealed class Camera3DItem : Component
{
    private static readonly Vector3 ModelOffset = new(0f, -0.9f, 0f);
    private static readonly Vector3 ModelRotation = new(0f, 222f, 0f);

    public required Camera Camera { get; init; }

    public static SceneObject Build()
    {
        var rig = new SceneObject("vehicle camera rig");
        var camera = new SceneObject("camera", rig.Transform).Add(new Camera { Background = Color.Clear, FieldOfView = 30f, Far = 30f });
        camera.Transform.LocalPosition = new Vector3(0f, 3.4f, -10f);
        camera.Transform.LookAt(Vector3.Zero);

        // Without a target it would draw onto the screen.
        camera.IsEnabled = false;
        return rig.Add(new Camera3DItem { Camera = camera }).Object;
    }

    public void SetVehicle(VehicleConfig.Identifier vehicle)
    {
        // The vehicles registry must be loaded before this call.
        var model = ObjectTemplates.Create(VehiclesRegistry.Instance!.GetLobby(vehicle, isOpened: true), Transform)!;
        (model.Transform.LocalPosition, model.Transform.LocalEulerAngles) = (ModelOffset, ModelRotation);
        // A model without a LobbyVehicleVisual is accepted and keeps its shadow settings.
        model.Get<LobbyVehicleVisual>()?.EnableShadow = false;
    }

    /// <summary>
    /// The target is assigned before the camera is enabled, as tuple assignments run from left to
    /// right. The rig owns the texture from here on, so the caller must not use it after the rig is
    /// destroyed.
    /// </summary>
    public void SetRenderTexture(RenderTexture texture) => (Camera.Target, Camera.IsEnabled) = (texture, true);

    protected override void OnDestroyed() => Camera.Target?.Destroy();
}
