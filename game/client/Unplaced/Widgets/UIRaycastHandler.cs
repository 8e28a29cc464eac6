using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Makes its rectangle catch pointer events without drawing anything.</summary>
public sealed class UIRaycastHandler : Component
{
    protected override void OnCreated() => Object.GetOrAdd<TouchArea>();
}
