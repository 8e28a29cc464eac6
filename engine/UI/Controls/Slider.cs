using Vek.Core.Geometry;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>A value between two ends, shown as a bar. One that is not interactable only shows.</summary>
public class Slider : Control, IDragExpected, IDragBegin, IDrag
{
    private float _value;
    private float _min;
    private float _max = 1f;

    /// <summary>Gets the new value, also when code changed it.</summary>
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

    /// <summary>Kept between the ends, which a copy therefore gets first.</summary>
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

    /// <summary>0 at the lower end, 1 at the upper one.</summary>
    public float Share => _max > _min ? (_value - _min) / (_max - _min) : 0f;

    /// <summary>Covers its parent from the left up to the value.</summary>
    public RectTransform? Bar { get; set; }

    /// <summary>Stands in its parent at the value.</summary>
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
