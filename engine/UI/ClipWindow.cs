using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>What lies below its object is seen and touched inside the object's rectangle only.</summary>
public sealed class ClipWindow : Component
{
    protected override void OnEnabled() => ((RectTransform)Transform).IsWindow = true;

    protected override void OnDisabled() => ((RectTransform)Transform).IsWindow = false;
}
