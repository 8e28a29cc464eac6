using Grimtread.Client.Battle.Input;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>Fires when the aim joystick is released: a tap aims automatically, and a release inside the dead zone cancels.</summary>
public class HeroSingleShootingInput(InputController input, AbilityController abilities) : IVehicleShootingInput
{
    private InputState? _previousState;

    public bool IsShooting { get; private set; }

    public bool IsAbilityActive { get; private set; }

    public bool UseAutoAim { get; private set; }

    protected InputController Input => input;

    public void OnUpdate(float deltaTime)
    {
        var state = input.AimState;
        IsAbilityActive = abilities.IsAbilityInvolved;
        var isTriggered = FiresWhileHeld(state, deltaTime) || state == null;
        IsShooting = isTriggered && _previousState is { AsButton: true } or { InDeathZone: false };
        UseAutoAim = IsShooting && _previousState!.AsButton;
        _previousState = state;
    }

    /// <param name="state">Null while the joystick is released.</param>
    protected virtual bool FiresWhileHeld(InputState? state, float deltaTime) => false;
}
