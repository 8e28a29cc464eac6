using Vek.Engine.Objects;

namespace Vek.Engine.UI.Layout;

/// <summary>Base class of the components that affect their rectangle's layout while enabled.</summary>
public abstract class LayoutRule : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Marks the layout dirty, so that it is rebuilt before the next frame is rendered.</summary>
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
