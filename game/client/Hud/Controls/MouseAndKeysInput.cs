using Grimtread.Client.Battle.Input;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Hud.Controls;

/// <summary>
/// Feeds the three joysticks from the keyboard and the mouse while it is enabled. WASD or the arrows drive, the left button aims and
/// fires, the right button or Space aims the ability. Left Shift, or the pointer on the hero's vehicle, is the sticks' dead zone.
/// </summary>
[CallbackOrder(HudOrder.InputSource)]
public sealed class MouseAndKeysInput : Component
{
    private const float DeadZoneRadius = 1.5f;

    public required Joystick MoveStick;
    public required Joystick FireStick;
    public required Joystick AbilityStick;

    private readonly JoystickSource _move = new();
    private readonly AimButton _fire = new();
    private readonly AimButton _ability = new();

    // Both aim sticks write the same aim state, so only one is ever held.
    private AimButton? _active;

    // Shots are read in fixed steps: every press and every release must last until one has run.
    private bool _isChangeUnread;

    private Vector2 _pointerOffset = Vector2.Up;
    private bool _isPointerOnHero;
    private bool _isMouseFreed;

    /// <summary>The vehicle that the pointer's offset is measured from, or null while the hero is dead.</summary>
    public VehicleBehaviour? Hero { get; set; }

    protected override void OnEnabled() =>
        (MoveStick.Source, FireStick.Source, AbilityStick.Source) = (_move, _fire.Source, _ability.Source);

    protected override void OnDisabled()
    {
        MoveStick.Source = FireStick.Source = AbilityStick.Source = null;
        DropButtons();
        (Cursor.Shape, Cursor.IsConfined, _isMouseFreed) = (CursorShape.Arrow, false, false);
        if (MoveStick.Battle?.InputController is { } input)
            input.IsPointerInput = false;
    }

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus)
            DropButtons();
    }

    protected override void OnFixedStep() => _isChangeUnread = false;

    protected override void OnLateUpdate()
    {
        if (MoveStick.Battle?.InputController is not { } input)
            return;

        input.IsPointerInput = true;
        var keys = StandaloneInput.ReadKeys();
        _move.Sample = keys.IsZero ? null : new JoystickSample(keys, 1f, IsInDeadZone: false);

        var isOverBattlefield = Mouse.IsPresent && HitTest.At(Mouse.Position) == null;
        Cursor.Shape = isOverBattlefield ? CursorShape.Crosshair : CursorShape.Arrow;
        ConfineMouse(isOverBattlefield);
        _fire.Read(FireStick, isOverBattlefield && Mouse.WasPressed(MouseButton.Left), Mouse.IsDown(MouseButton.Left));
        _ability.Read(
            AbilityStick,
            Mouse.WasPressed(MouseButton.Right) || Keyboard.WasPressed(Key.Space),
            Mouse.IsDown(MouseButton.Right) || Keyboard.IsDown(Key.Space));

        if (!_isChangeUnread)
            ChooseActiveButton();

        TrackPointer();
        _fire.Source.Sample = _active == _fire ? Aim(input, Hero?.VehicleConfig.Aim, Hero?.Aiming.MaxRange) : null;
        _ability.Source.Sample = _active == _ability ? Aim(input, Hero?.AbilityConfig01?.Aim, Hero?.AbilityConfig01?.MaxRange) : null;
    }

    /// <summary>
    /// A click beside the window would give the focus to another one. Escape frees the mouse until the next click on the battlefield, so
    /// that the player can reach the title bar and other monitors.
    /// </summary>
    private void ConfineMouse(bool isOverBattlefield)
    {
        if (Keyboard.WasReleased(Key.Escape))
            _isMouseFreed = true;
        else if (isOverBattlefield && (Mouse.WasPressed(MouseButton.Left) || Mouse.WasPressed(MouseButton.Right)))
            _isMouseFreed = false;

        Cursor.IsConfined = !_isMouseFreed && !BackKeyHandler.IsAnyShowing;
    }

    private void ChooseActiveButton()
    {
        var previous = _active;
        if (_active == null)
        {
            _active = _ability.IsWanted ? _ability : _fire.IsWanted ? _fire : null;
            _active?.ConsumePress();
        }
        else if (_active == _fire && _ability.IsWanted)
        {
            // Without the cancelled step in between, the held trigger of an automatic gun would set the ability off at once.
            FireStick.Cancel();
            _active = null;
        }
        else if (_active.IsLetGo)
        {
            _active = null;
        }

        if (previous == _ability)
            _fire.ConsumePress(); // a click while the ability is aimed must not fire afterwards

        _isChangeUnread = _active != previous;
    }

    private void TrackPointer()
    {
        if (!Hero.Exists() || Camera.Main?.ScreenToGround(Mouse.Position) is not { } ground)
            return;

        var offset = ground.ToVector2() - Hero.Position2d;
        _isPointerOnHero = offset.Length <= DeadZoneRadius;
        if (!offset.IsZero)
            _pointerOffset = offset;
    }

    private JoystickSample Aim(InputController input, AimType? kind, float? range)
    {
        // The input controller mirrors every stick for the flipped team, but this direction is in world space already.
        var direction = input.IsInversedInput ? -_pointerOffset.Normalized : _pointerOffset.Normalized;
        var amplitude = kind is AimType.Position or AimType.Multiposition && range > 0f ? _pointerOffset.Length / range.Value : 1f;
        return new JoystickSample(direction, Math.Min(amplitude, 1f), _isPointerOnHero || Keyboard.IsDown(Key.LeftShift));
    }

    private void DropButtons()
    {
        _fire.Drop();
        _ability.Drop();
        _active = null;
    }

    /// <summary>A mouse button or key that remembers a press until it has been acted on, however short the press was.</summary>
    private sealed class AimButton
    {
        private bool _isHeld;
        private bool _hasNewPress;

        public JoystickSource Source { get; } = new();

        public bool IsWanted => _isHeld || _hasNewPress;

        /// <summary>Whether the button has been released since the last fixed step, even if it is down again.</summary>
        public bool IsLetGo => !_isHeld || _hasNewPress;

        public void Read(Joystick stick, bool wasPressed, bool isDown)
        {
            _hasNewPress |= wasPressed;
            _isHeld = isDown && (_isHeld || wasPressed);
            if (!stick.IsOn)
                Drop();
        }

        public void ConsumePress() => _hasNewPress = false;

        /// <summary>Ignores the button until it is pressed again.</summary>
        public void Drop() => (_isHeld, _hasNewPress, Source.Sample) = (false, false, null);
    }
}
