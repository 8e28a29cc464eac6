using System.Reflection;

namespace Vek.Engine.Objects;

/// <summary>What the frame must know of a component class, found once: its order, and which frame callbacks it has at all.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> Known = [];

    private ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<CallbackOrderAttribute>(inherit: true)?.Order ?? 0;
        HasFixedStep = Overrides(type, Callbacks.OnFixedStep);
        HasUpdate = Overrides(type, Callbacks.OnUpdate);
        HasLateUpdate = Overrides(type, Callbacks.OnLateUpdate);
    }

    public int Order { get; }

    public bool HasFixedStep { get; }

    public bool HasUpdate { get; }

    public bool HasLateUpdate { get; }

    public static ComponentKind Of(Type type)
    {
        if (!Known.TryGetValue(type, out var kind))
            Known[type] = kind = new ComponentKind(type);

        return kind;
    }

    private static bool Overrides(Type type, Callbacks callback) =>
        type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
