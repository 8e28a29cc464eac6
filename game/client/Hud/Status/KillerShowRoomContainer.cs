using Grimtread.Client.Art.Registries;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Hud.Status;

/// <summary>A small stage that shows the model of one vehicle.</summary>
public sealed class KillerShowRoomContainer : Component
{
    private SceneObject? _model;

    /// <summary>The enabled container, or null.</summary>
    public static KillerShowRoomContainer? Instance { get; private set; }

    public void ReDraw(VehicleConfig.Identifier vehicle)
    {
        _model?.Destroy();
        _model = ObjectTemplates.Create(VehiclesRegistry.Instance!.GetLobby(vehicle, isOpened: true), Transform);
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;
}
