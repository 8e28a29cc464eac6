using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>The lobby scene's hangar: its display, the pivots that carry the camera, and the celebration effects.</summary>
public sealed class SelectedVehicleContainer : SceneSingleton<SelectedVehicleContainer>
{
    private const float ReturnRate = 2f;
    private const float SnapDegrees = 0.02f;

    private Quaternion _initialRotationHorizontal;
    private Quaternion _initialRotationVertical;
    private bool _isReset;

    public required SelectedVehicle SelectedVehicle { get; init; }

    public required Transform CameraPivotHorizontal { get; init; }

    public required Transform CameraPivotVertical { get; init; }

    public required ParticleSystem ParticleUpgrade { get; init; }

    public required ParticleSystem ParticleSkin { get; init; }

    public void PlayUpgrade() => ParticleUpgrade.Play();

    public void PlaySkin() => ParticleSkin.Play();

    /// <summary>Lets the camera swing back to its initial position.</summary>
    public void Reset() => _isReset = true;

    public void StopReset() => _isReset = false;

    protected override void OnCreated() =>
        (_initialRotationHorizontal, _initialRotationVertical) = (CameraPivotHorizontal.LocalRotation, CameraPivotVertical.LocalRotation);

    protected override void OnUpdate()
    {
        if (!_isReset)
            return;

        TurnBack(CameraPivotHorizontal, _initialRotationHorizontal);
        TurnBack(CameraPivotVertical, _initialRotationVertical);
    }

    // The interpolation alone never arrives, and a camera that still moves has the hangar rendered in every frame.
    private static void TurnBack(Transform pivot, Quaternion initial)
    {
        var isHome = (pivot.LocalRotation * Vector3.Forward - initial * Vector3.Forward).Length < SnapDegrees * Vector2.Deg2Rad;
        pivot.LocalRotation = isHome ? initial : Quaternion.Slerp(pivot.LocalRotation, initial, ReturnRate * FrameTime.Delta);
    }
}
