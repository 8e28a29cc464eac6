using System.Diagnostics.CodeAnalysis;

namespace Vek.Engine.Objects;

public static class ObjectExtensions
{
    /// <summary>Returns false for null and for a destroyed object. Use it instead of a null check on a stored reference.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? target) => target is { IsDestroyed: false };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
