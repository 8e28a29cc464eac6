using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>An on/off control that flips when it is clicked.</summary>
public class Toggle : Control, IPointerClick
{
    private const float SlideTime = 0.14f;

    private bool _isChecked;
    private float _shown = -1f;

    /// <summary>Raised with the new value, also when code changes it.</summary>
    public event Action<bool>? Changed;

    public bool IsChecked
    {
        get => _isChecked;
        set
        {
            if (_isChecked == value)
                return;

            _isChecked = value;
            Changed?.Invoke(value);
        }
    }

    /// <summary>The graphic that is shown while the toggle is checked.</summary>
    public Graphic? Mark { get; set; }

    /// <summary>A knob that slides from the left end of its parent to the right end when checked.</summary>
    public RectTransform? Knob { get; set; }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            IsChecked = !IsChecked;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show(_isChecked ? 1f : 0f);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var target = _isChecked ? 1f : 0f;
        if (_shown != target)
            Show(_shown + Math.Clamp(target - _shown, -FrameTime.Delta / SlideTime, FrameTime.Delta / SlideTime));
    }

    private void Show(float share)
    {
        _shown = share;
        var eased = share * share * (3f - 2f * share);
        if (Mark != null)
            Mark.Alpha = eased;

        if (Knob != null)
            Knob.AnchorMin = Knob.AnchorMax = new Vector2(eased, 0.5f);
    }
}
