using System.Collections;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Vehicles;
using Vek.Engine.Routines;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>Cuts to the killer's vehicle a moment after the tracked one was destroyed.</summary>
public sealed class CameraKillerTracker(CameraBehaviour camera)
{
    private const float Delay = 1;

    private Routine? _wait;

    public void Schedule(byte killerOwnerId)
    {
        Cancel();
        _wait = camera.StartRoutine(TrackLater(killerOwnerId));
    }

    public void Cancel() => _wait?.Stop();

    // A killer without a vehicle, such as the death area, is replaced by any vehicle.
    private IEnumerator TrackLater(byte killerOwnerId)
    {
        yield return Wait.Seconds(Delay);
        _wait = null;
        var views = CharacterObjectManager.Instance;
        if ((views.GetVehicleOfOwner(killerOwnerId) ?? views.Characters.OfType<VehicleBehaviour>().LastOrDefault()) is { } vehicle)
            camera.SetTrackingVehicle(vehicle);
    }
}
