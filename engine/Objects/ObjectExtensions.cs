using System.Diagnostics.CodeAnalysis;

namespace Vek.Engine.Objects;

public static class ObjectExtensions
{
    /// <summary>False for null and for what is destroyed: the one way to ask whether a kept reference still means something.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? target) => target is { IsDestroyed: false };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
