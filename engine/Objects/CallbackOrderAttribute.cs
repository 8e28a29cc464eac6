namespace Vek.Engine.Objects;

/// <summary>Sets the execution order of a component class's frame callbacks: lower runs earlier, and the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallbackOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
