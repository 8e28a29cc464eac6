using Grimtread.Client.Battle.Input;
using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>What steers a vehicle's aim.</summary>
public interface IVehicleAimInput
{
    bool IsAiming { get; }

    Vector2 Direction { get; }

    /// <summary>The share of the maximum range, for weapons that aim at a position.</summary>
    float Amplitude { get; }

    void OnUpdate();
}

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

/// <summary>An aim input that the bot logic writes.</summary>
public sealed class BotAimInput : IVehicleAimInput
{
    public bool IsAiming { get; set; }

    public Vector2 Direction { get; set; }

    public float Amplitude { get; set; }

    public void OnUpdate()
    {
    }
}

/// <summary>An aim input that never aims.</summary>
public sealed class EmptyAimInput : IVehicleAimInput
{
    public bool IsAiming => false;

    public Vector2 Direction => Vector2.Up;

    public float Amplitude => 0f;

    public void OnUpdate()
    {
    }
}
