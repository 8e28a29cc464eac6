using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Turns one finger, or a <see cref="Source"/>, into an <see cref="InputState"/> for the input controller.</summary>
[CallbackOrder(HudOrder.Joysticks)]
public sealed class Joystick : Component
{
    private const float MinSmoothness = 0.01f;

    public required RectTransform Anchor;
    public required RectTransform Ring;
    public required RectTransform Knob;
    public Side ScreenSide;

    /// <summary>Whether the ring is dynamic (it appears where the finger lands) or static (it stays at the anchor).</summary>
    public InputController.JoystickType JoystickType = InputController.JoystickType.Dynamic;

    /// <summary>The factor on the stick's working radius.</summary>
    public float Sensitivity = 1f;

    /// <summary>The dead zone as a fraction of the working radius.</summary>
    public float DeathArea = 0.2f;

    /// <summary>
    /// The extra travel beyond the working radius that full amplitude needs, as a fraction of the range outside the dead zone.
    /// </summary>
    public float RadiusExtention;

    /// <summary>Multiplies the ring's half-width to give the outer radius; read when the joystick is enabled.</summary>
    public float RadiusExpansion = 1f;

    /// <summary>The input smoothing, from 0 (the input follows the finger at once) to 1.</summary>
    public float Smoothness;

    public bool NormalizesDirection = true;

    /// <summary>Whether a dynamic ring is kept fully on the screen.</summary>
    public bool FitsScreen;

    /// <summary>The button that must be held for a joystick of the side <see cref="Side.Button"/>.</summary>
    public JoystickButtonActivator? Activator;

    /// <summary>A competing joystick, which is released whenever this one looks for a finger.</summary>
    public Joystick? CompetitiveJoystick;

    private InputState? _state;
    private Deflection _target;
    private Deflection _smoothed;
    private Vector2 _centre;
    private float _radiusInUnits;
    private bool _isButtonCandidate = true;
    private bool _isPressUnread;

    public enum Side
    {
        /// <summary>The weapon stick; takes fingers that land in the right half of the screen.</summary>
        Right = 0,

        /// <summary>The move stick; takes fingers that land in the left half of the screen.</summary>
        Left = 1,

        /// <summary>The ability stick; takes any finger while its button is held.</summary>
        Button = 2,
    }

    /// <summary>Returns false to refuse an input. A null state is the release.</summary>
    public delegate bool InputValidation(Side side, InputState? state);

    /// <summary>Raised once, on the first input; the listeners are then dropped.</summary>
    public event Action? OnJoystickFirstTouch;

    public event Action? OnToggleOn;

    public event Action? OnToggleOff;

    public InputValidation? ValidateInput { get; set; }

    /// <summary>Called when <see cref="ValidateInput"/> refuses an input.</summary>
    public Action? OnInvalidInput { get; set; }

    public IInactiveInputTracker? InactiveInputTracker { get; set; }

    /// <summary>The battle that receives the input, or null until the window of the controls opens.</summary>
    public BattleSession? Battle { get; set; }

    /// <summary>An input source that replaces touch input while it is set. Changing it cancels an input in progress.</summary>
    public JoystickSource? Source
    {
        get;
        set
        {
            if (field != value)
                Cancel();

            field = value;
        }
    }

    public bool IsReleased { get; private set; } = true;

    private float OuterRadius => _radiusInUnits * Ring.Scale.x;

    private bool IsSmoothing => Smoothness > MinSmoothness && !IsReleased && Source == null;

    /// <summary>Releases the stick as if it had been let go in its dead zone, so that nothing is fired.</summary>
    public void Cancel()
    {
        // The shooting input holds on to this object and decides by its last values when it sees the release.
        if (_state != null)
            (_state.InDeathZone, _state.AsButton, _state.RelativeAmplitude) = (true, false, 0f);

        DropFinger();
    }

    /// <param name="force">Notifies the listeners and the input controller even when the stick is released already.</param>
    public void Release(bool force = false)
    {
        if (IsReleased && !force)
            return;

        if (_state is { AsButton: false, InDeathZone: true })
            Battle?.AbilityController.ToggleAbility(false);

        (_state, _smoothed, _isButtonCandidate, _isPressUnread, IsReleased) = (null, default, true, false, true);
        ShowRing(false);
        OnToggleOff?.Invoke();
        SendJoystickInput(ScreenSide, null);
    }

    public void SendJoystickInput(Side side, InputState? state)
    {
        if (state != null)
        {
            InactiveInputTracker?.UpdateInput();
            OnJoystickFirstTouch?.Invoke();
            OnJoystickFirstTouch = null;
        }

        if (ValidateInput?.Invoke(side, state) == false)
            OnInvalidInput?.Invoke();
        else
            Battle?.InputController.OnJoysticInputEvent(side, state);
    }

    protected override void OnEnabled()
    {
        _radiusInUnits = RadiusExpansion * Ring.Width / 2f;
        Release(force: true);
    }

    protected override void OnDisabled()
    {
        Cancel();
        JoystickInputKeeper.Unregister(this);
    }

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus)
            Cancel();
    }

    protected override void OnFixedStep() => _isPressUnread = false;

    protected override void OnUpdate() => Smooth();

    protected override void OnLateUpdate()
    {
        if (Source != null)
            ReadSource(Source);
        else
            ReadFinger();

        Smooth();
    }

    private void ReadSource(JoystickSource source)
    {
        if (source.Sample is not { } sample)
        {
            Release();
            return;
        }

        ToggleOn();
        Apply(new Deflection(sample.Direction, sample.Amplitude, sample.Amplitude), sample.IsInDeadZone);
    }

    private void ReadFinger()
    {
        var isAvailable = ScreenSide == Side.Button ? Activator is { IsTouched: true } : !JoystickIgnoreUIComponent.IsTouched(ScreenSide);
        if (isAvailable)
            CompetitiveJoystick?.DropFinger();

        var finger = isAvailable ? JoystickCalculator.GetTouchedId(ScreenSide, JoystickInputKeeper.GetTouchId(this)) : null;
        JoystickInputKeeper.RegisterTouch(this, finger);
        if (finger is not { } id)
        {
            // Shots are read in fixed steps, and a frame can pass without one: a shorter tap would be lost.
            if (!_isPressUnread)
                Release();

            return;
        }

        var position = JoystickCalculator.GetTouchPositon(id);
        if (IsReleased)
            PlaceRing(position);

        ToggleOn();
        _target = Measure(position - _centre);
        if (!IsSmoothing)
            ApplyFinger(_target);
    }

    private void DropFinger()
    {
        JoystickInputKeeper.RegisterTouch(this, null);
        Release();
    }

    private void PlaceRing(Vector2 finger)
    {
        _centre = JoystickType == InputController.JoystickType.Static ? Anchor.WorldCenter : finger;
        if (FitsScreen && JoystickType == InputController.JoystickType.Dynamic)
        {
            var radius = OuterRadius;
            _centre.x = Math.Max(radius, Math.Min(_centre.x, DeviceInfo.ScreenWidth - radius));
            _centre.y = Math.Max(radius, Math.Min(_centre.y, DeviceInfo.ScreenHeight - radius));
        }

        Ring.Position = Knob.Position = new Vector3(_centre.x, _centre.y, 0f);
        ShowRing(true);
    }

    private void ShowRing(bool isShown)
    {
        Ring.Object.SetActive(isShown);
        Knob.Object.SetActive(isShown);
    }

    private void ToggleOn()
    {
        if (!IsReleased)
            return;

        (IsReleased, _isPressUnread) = (false, true);
        OnToggleOn?.Invoke();
    }

    private Deflection Measure(Vector2 offset)
    {
        var distance = offset.Length;
        var workingRadius = OuterRadius * Sensitivity;
        var liveBand = workingRadius * (1f - DeathArea);
        var extension = RadiusExtention * liveBand;
        return new Deflection(
            Unit(offset),
            Math.Clamp(distance / (workingRadius + extension), 0f, 1f),
            Math.Clamp((distance - workingRadius * DeathArea) / (liveBand + extension), 0f, 1f));
    }

    private void Smooth()
    {
        if (!IsSmoothing)
            return;

        var share = Math.Clamp(Math.Clamp(1f - Smoothness, 0f, 1f) * GameConfigStorage.ConfigModel.GameSpeed.JoystickSpeed, 0f, 1f);
        _smoothed = new Deflection(
            Vector2.Lerp(_smoothed.Direction, _target.Direction, share),
            float.Lerp(_smoothed.Absolute, _target.Absolute, share),
            float.Lerp(_smoothed.Relative, _target.Relative, share));
        ApplyFinger(_smoothed);
    }

    private void ApplyFinger(Deflection deflection)
    {
        var direction = NormalizesDirection ? Unit(deflection.Direction) : deflection.Direction;
        var amplitude = float.IsNaN(deflection.Absolute) ? 0f : deflection.Absolute;
        var knob = _centre + direction * (OuterRadius * Sensitivity * Math.Clamp((1f + RadiusExtention) * amplitude, 0f, 1f));
        Knob.Position = new Vector3(knob.x, knob.y, 0f);
        Apply(deflection with { Direction = direction, Absolute = amplitude }, isInDeadZone: amplitude < DeathArea);
    }

    private void Apply(Deflection deflection, bool isInDeadZone)
    {
        var direction = float.IsNaN(deflection.Direction.SqrLength) ? Vector2.Up : deflection.Direction;
        _isButtonCandidate &= isInDeadZone;
        _state ??= new InputState();
        _state.Direction = direction.SqrLength > 1f ? direction.Normalized : direction;
        _state.AbsoluteAmplitude = deflection.Absolute;
        _state.RelativeAmplitude = isInDeadZone ? 0f : deflection.Relative;
        _state.InDeathZone = isInDeadZone;
        _state.AsButton = _isButtonCandidate;
        SendJoystickInput(ScreenSide, _state);
    }

    private static Vector2 Unit(Vector2 vector) => vector.Length > 0.00001f ? vector / vector.Length : Vector2.Zero;

    private readonly record struct Deflection(Vector2 Direction, float Absolute, float Relative);
}
