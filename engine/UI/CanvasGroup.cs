using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>Fades its object with everything below it, and can take all of it out of the pointers' way.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>0 is invisible. Multiplied with the groups above.</summary>
    public float Alpha { get; set; } = 1f;

    public bool CatchesPointer { get; set; } = true;

    protected override void OnEnabled() => ((RectTransform)Transform).Group = this;

    protected override void OnDisabled() => ((RectTransform)Transform).Group = null;
}
