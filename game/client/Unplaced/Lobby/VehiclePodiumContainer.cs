using Grimtread.Model.Vehicles;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Holds the vehicle on a podium whose own camera starts switched off.</summary>
public sealed class VehiclePodiumContainer : Component
{
    public required Transform Container { get; init; }

    public required Camera Camera { get; init; }

    public SceneObject? SpawnedTank { get; set; }

    public VehicleConfig.Identifier ShowingVehicle { get; set; } = VehicleConfig.Identifier.Undefined;

    public void Hide()
    {
        SpawnedTank?.Destroy();
        (SpawnedTank, ShowingVehicle) = (null, VehicleConfig.Identifier.Undefined);
    }

    protected override void OnEnabled() => Camera.Object.SetActive(false);
}
