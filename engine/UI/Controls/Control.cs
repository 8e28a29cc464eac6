using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI.Controls;

/// <summary>
/// Base class of pressable UI controls. Hovered, pressed and disabled states are shown at render time, without changing the properties of
/// its graphics.
/// </summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float SettleTime = 0.09f;

    private bool _isInteractable = true;
    private bool _isHovered;
    private bool _isPressed;
    private Look _from = Look.Plain;
    private Look _to = Look.Plain;
    private float _progress = 1f;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>While false, the control still receives pointer events but doesn't act on them.</summary>
    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            _isInteractable = value;
            ChangeLook();
        }
    }

    public bool IsPressed => _isPressed && _isInteractable;

    /// <summary>Tint of the whole control while it is pressed.</summary>
    public Color PressedTint { get; set; } = new(0.84f, 0.84f, 0.86f);

    /// <summary>Tint of the whole control while it is not interactable.</summary>
    public Color DisabledTint { get; set; } = new(0.62f, 0.66f, 0.72f, 0.55f);

    /// <summary>Brightness added to the whole control while the mouse hovers over it.</summary>
    public float HoverLight { get; set; } = 0.05f;

    /// <summary>Scale of the control while it is pressed.</summary>
    public float PressedScale { get; set; } = 0.97f;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        _isPressed = true;
        ChangeLook();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        _isPressed = false;
        ChangeLook();
    }

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        _isHovered = true;
        ChangeLook();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        _isHovered = false;
        ChangeLook();
    }

    protected override void OnEnabled()
    {
        ChangeLook();
        (_progress, Rect.Look) = (1f, _to); // no transition when first shown
    }

    protected override void OnDisabled()
    {
        (_isHovered, _isPressed) = (false, false);
        Rect.Look = Look.Plain;
    }

    protected override void OnLateUpdate()
    {
        if (_progress >= 1f)
            return;

        _progress = Math.Min(1f, _progress + FrameTime.Delta / SettleTime);
        Rect.Look = Look.Between(_from, _to, 1f - (1f - _progress) * (1f - _progress));
    }

    private void ChangeLook()
    {
        var look = this switch
        {
            { _isInteractable: false } => Look.Plain with { Tint = DisabledTint },
            { _isPressed: true } => new Look(PressedTint, 0f, PressedScale),
            { _isHovered: true } => Look.Plain with { Light = HoverLight },
            _ => Look.Plain
        };
        if (look == _to || !IsOn)
            return;

        (_from, _to, _progress) = (Rect.Look, look, 0f);
    }
}
