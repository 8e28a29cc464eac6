using Vek.Core.Geometry;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>A value in a range, shown as a bar. If it is not interactable, it is a progress bar.</summary>
public class Slider : Control, IDragExpected, IDragBegin, IDrag
{
    private float _value;
    private float _min;
    private float _max = 1f;

    /// <summary>Raised with the new value, also when code changes it.</summary>
    public event Action<float>? Changed;

    public float MinValue
    {
        get => _min;
        set
        {
            _min = value;
            Value = _value;
            Show();
        }
    }

    public float MaxValue
    {
        get => _max;
        set
        {
            _max = value;
            Value = _value;
            Show();
        }
    }

    /// <summary>The value, clamped to the range. Declared after the limits, so that cloning copies them first.</summary>
    public float Value
    {
        get => _value;
        set
        {
            var kept = Math.Clamp(float.IsNaN(value) ? _min : value, _min, Math.Max(_min, _max));
            if (kept == _value)
                return;

            _value = kept;
            Show();
            Changed?.Invoke(kept);
        }
    }

    /// <summary>The normalized value, 0 to 1.</summary>
    public float Share => _max > _min ? (_value - _min) / (_max - _min) : 0f;

    /// <summary>The fill, which covers its parent from the left up to the value.</summary>
    public RectTransform? Bar { get; set; }

    /// <summary>The handle, which is positioned in its parent at the value.</summary>
    public RectTransform? Handle { get; set; }

    public void OnDragExpected(PointerEvent pointer) => Follow(pointer);

    public void OnDragBegin(PointerEvent pointer) => Follow(pointer);

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected override void OnCreated()
    {
        base.OnCreated();
        PressedScale = 1f; // a bar that shrinks under the finger would change its value
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        var track = (Handle ?? Bar)?.Parent as RectTransform ?? Rect;
        if (!IsInteractable || track.Width <= 0f)
            return;

        var place = track.LocalPointAt(pointer.Position).x - track.Rect.x;
        Value = _min + (_max - _min) * Math.Clamp(place / track.Width, 0f, 1f);
    }

    private void Show()
    {
        if (Bar != null)
            Bar.AnchorMax = new Vector2(Share, Bar.AnchorMax.y);

        if (Handle != null)
            Handle.AnchorMin = Handle.AnchorMax = new Vector2(Share, 0.5f);
    }
}
