using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

/// <summary>While enabled, this object is the parent of new windows instead of the canvas.</summary>
public sealed class UIWindowsContainer : Component
{
    public static Transform? CurrentContainer { get; private set; }

    protected override void OnEnabled() => CurrentContainer = Transform;

    protected override void OnDisabled() => CurrentContainer = null;
}
