using System.Reflection;

namespace Vek.Engine.Objects;

/// <summary>Cached reflection data of a component class: its callback order and which callbacks it overrides.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> Known = [];

    private readonly Callbacks _callbacks;

    private ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<CallbackOrderAttribute>(inherit: true)?.Order ?? 0;
        foreach (var callback in Enum.GetValues<Callbacks>())
        {
            var method = type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic);
            if (method != null && method.DeclaringType != typeof(Component))
                _callbacks |= callback;
        }
    }

    public int Order { get; }

    public static ComponentKind Of(Type type)
    {
        if (!Known.TryGetValue(type, out var kind))
            Known[type] = kind = new ComponentKind(type);

        return kind;
    }

    /// <summary>Whether the class overrides this frame or physics callback.</summary>
    public bool Has(Callbacks callback) => (_callbacks & callback) != 0;
}
