using Grimtread.Client.Battle.Input;
using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Reads the aim joystick. Direction and amplitude keep their last values after a release.</summary>
public sealed class HeroAimInput(IInputController controller) : IVehicleAimInput
{
    public bool IsAiming { get; private set; }

    public Vector2 Direction { get; private set; }

    public float Amplitude { get; private set; }

    public void OnUpdate()
    {
        IsAiming = controller.AimState is { InDeathZone: false };
        if (controller.AimState is { } state)
            (Direction, Amplitude) = (state.Direction, state.AbsoluteAmplitude);
    }
}
