using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

/// <summary>While it is on, new windows stand below it instead of below the canvas.</summary>
public sealed class UIWindowsContainer : Component
{
    public static Transform? CurrentContainer { get; private set; }

    protected override void OnEnabled() => CurrentContainer = Transform;

    protected override void OnDisabled() => CurrentContainer = null;
}
