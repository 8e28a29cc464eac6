using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI.Controls;

/// <summary>
/// Something to press. It shows by its looks whether a pointer is over it, holds it, or can't use it; the values of the graphics
/// below it stay as the game set them.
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

    /// <summary>Off: it still gets pointer events but does not act on them.</summary>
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

    /// <summary>Colours everything of the control while it is held.</summary>
    public Color PressedTint { get; set; } = new(0.84f, 0.84f, 0.86f);

    /// <summary>Colours everything of the control while it can't be used.</summary>
    public Color DisabledTint { get; set; } = new(0.62f, 0.66f, 0.72f, 0.55f);

    /// <summary>Light on everything of the control while the mouse is over it.</summary>
    public float HoverLight { get; set; } = 0.05f;

    /// <summary>The size of the control while it is held.</summary>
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
        (_progress, Rect.Look) = (1f, _to); // nothing to see yet that could change gently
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
