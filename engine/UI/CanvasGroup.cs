using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>Fades its object and all descendants, and can make them ignore pointers.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Opacity from 0 to 1, multiplied with that of parent groups.</summary>
    public float Alpha { get; set; } = 1f;

    public bool CatchesPointer { get; set; } = true;

    protected override void OnEnabled() => ((RectTransform)Transform).Group = this;

    protected override void OnDisabled() => ((RectTransform)Transform).Group = null;
}
