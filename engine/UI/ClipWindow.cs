using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>Clips the rendering and hit testing of all descendants to this object's rectangle.</summary>
public sealed class ClipWindow : Component
{
    protected override void OnEnabled() => ((RectTransform)Transform).IsWindow = true;

    protected override void OnDisabled() => ((RectTransform)Transform).IsWindow = false;
}
