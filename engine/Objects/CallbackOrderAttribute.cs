namespace Vek.Engine.Objects;

/// <summary>Where the frame callbacks of a component class stand among all others: lower runs earlier; 0 without this mark.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallbackOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
