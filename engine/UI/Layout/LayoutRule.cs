using Vek.Engine.Objects;

namespace Vek.Engine.UI.Layout;

/// <summary>A component that takes part in the layout of its rectangle for as long as it is on.</summary>
public abstract class LayoutRule : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Has the layout worked out again before the next picture.</summary>
    public void MarkChanged()
    {
        if (IsOn)
            LayoutQueue.Add(Rect);
    }

    protected override void OnEnabled()
    {
        Rect.LayoutRules++;
        LayoutQueue.Add(Rect);
    }

    protected override void OnDisabled()
    {
        LayoutQueue.Add(Rect);
        Rect.LayoutRules--;
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        MarkChanged();
    }
}
