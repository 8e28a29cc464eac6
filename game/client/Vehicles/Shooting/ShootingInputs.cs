using Grimtread.Client.Battle.Input;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>What decides when a vehicle fires. Updated on each physics step.</summary>
public interface IVehicleShootingInput
{
    bool IsShooting { get; }

    bool IsAbilityActive { get; }

    bool UseAutoAim { get; }

    void OnUpdate(float deltaTime);
}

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
        var isTriggered = FiresWhileHeld(state, deltaTime) || state == null;
        IsShooting = isTriggered && _previousState is { AsButton: true } or { InDeathZone: false };
        UseAutoAim = IsShooting && _previousState!.AsButton;
        _previousState = state;
        IsAbilityActive = abilities.IsAbilityInvolved;
    }

    /// <param name="state">Null while the joystick is released.</param>
    protected virtual bool FiresWhileHeld(InputState? state, float deltaTime) => false;
}

/// <summary>Also fires on every step while the joystick is held: after a short delay for a finger, at once for a mouse.</summary>
public sealed class HeroAutoShootingInput(InputController input, AbilityController abilities) : HeroSingleShootingInput(input, abilities)
{
    private const float AutoShotDelay = 0.3f;

    private float _heldTime;

    protected override bool FiresWhileHeld(InputState? state, float deltaTime)
    {
        var isHeld = state is { InDeathZone: false } && !IsAbilityActive;
        _heldTime = isHeld ? _heldTime + deltaTime : 0f;
        return isHeld && (Input.IsPointerInput || _heldTime >= AutoShotDelay);
    }
}

/// <summary>A shooting input that the bot logic writes.</summary>
public sealed class BotShootingInput : IVehicleShootingInput
{
    public bool IsShooting { get; set; }

    public bool IsAbilityActive { get; set; }

    public bool UseAutoAim { get; set; }

    public void OnUpdate(float deltaTime)
    {
    }
}

/// <summary>A shooting input that never fires.</summary>
public sealed class EmptyShootingInput : IVehicleShootingInput
{
    public bool IsShooting => false;

    public bool IsAbilityActive => false;

    public bool UseAutoAim => false;

    public void OnUpdate(float deltaTime)
    {
    }
}
