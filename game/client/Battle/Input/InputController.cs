using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;

namespace Grimtread.Client.Battle.Input;

/// <summary>Holds the hero's move and aim input, mirrored when the map is shown flipped.</summary>
public sealed class InputController(AbilityController abilityController) : IInputController, ILifecycleListener
{
    private bool _isWeaponStickIgnored;

    public enum JoystickType
    {
        Static = 0,
        Dynamic = 1,
    }

    public InputState? MoveState { get; private set; }

    public InputState? AimState { get; private set; }

    /// <summary>Input is accepted only between the start and the stop of the battle.</summary>
    public bool IsActive { get; set; }

    /// <summary>True while the camera shows the map turned by 180 degrees.</summary>
    public bool IsInversedInput { get; set; }

    /// <summary>True while the player uses mouse and keys rather than fingers.</summary>
    public bool IsPointerInput { get; set; }

    public void OnCreate() => IsActive = false;

    public void OnStart() => IsActive = true;

    public void OnStop() => IsActive = false;

    public void OnDestroy() => IsActive = false;

    public void OnJoysticInputEvent(Joystick.Side side, InputState? state)
    {
        if (!IsActive)
            return;

        if (side == Joystick.Side.Left)
        {
            OnNewMoveState(state);
            return;
        }

        if (side == Joystick.Side.Right && _isWeaponStickIgnored)
        {
            _isWeaponStickIgnored = state != null;
            return;
        }

        if (state != null)
            abilityController.ToggleAbility(side == Joystick.Side.Button);
        OnNewAttackState(state);
    }

    public void OnStandaloneInputEvent(StandaloneInput.InputType type, InputState? state)
    {
        if (!IsActive)
            return;

        if (type == StandaloneInput.InputType.Keyboard)
            OnNewMoveState(state);
        else
            OnNewAttackState(state);
    }

    public void OnNewMoveState(InputState? state) => MoveState = Mirror(state);

    public void OnNewAttackState(InputState? state) => AimState = Mirror(state);

    /// <summary>Releases the aim although the weapon stick is still held, and ignores that stick until it is lifted.</summary>
    public void ForceReleaseAim()
    {
        _isWeaponStickIgnored |= AimState != null;
        AimState = null;
    }

    private InputState? Mirror(InputState? state)
    {
        if (IsInversedInput && state != null)
            state.Direction = -state.Direction;
        return state;
    }
}
