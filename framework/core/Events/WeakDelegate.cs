using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Vek.Core.Events;

/// <summary>
/// A delegate that references its target weakly. Static handlers never expire. A lambda that captures local variables is refused, since
/// only the delegate would reference its closure.
/// </summary>
public sealed class WeakDelegate<T>
{
    private static readonly ConcurrentDictionary<Type, bool> Closures = new();

    private readonly Action<T>? _staticHandler;

    // Keeps the delegate alive for exactly as long as its target.
    private DependentHandle _handler;

    public WeakDelegate()
    {
    }

    /// <exception cref="ArgumentException">The handler is a lambda that captures local variables.</exception>
    public WeakDelegate(Action<T> handler)
    {
        IsSet = true;
        if (handler.Target == null)
        {
            _staticHandler = handler;
            return;
        }

        ThrowIfCapturingLambda(handler);
        _handler = new DependentHandle(handler.Target, handler);
    }

    ~WeakDelegate() => _handler.Dispose();

    /// <summary>False if no handler was set, or once <see cref="Invoke"/> has found the target collected.</summary>
    public bool IsSet { get; private set; }

    /// <summary>Invokes the handler. Returns false if it is unset or its target was collected.</summary>
    public bool Invoke(T msg)
    {
        if (!IsSet)
            return false;

        var handler = _staticHandler ?? (Action<T>?)_handler.Dependent;
        if (handler == null)
        {
            IsSet = false;
            return false;
        }

        handler(msg);
        return true;
    }

    private static void ThrowIfCapturingLambda(Action<T> handler)
    {
        var owner = handler.Target!.GetType();
        if (Closures.GetOrAdd(owner, IsClosure))
        {
            throw new ArgumentException(
                $"{handler.Method.Name} of {owner.FullName} captures local variables and would be lost at the next garbage collection: "
                + "use an instance method, or a lambda that captures only fields",
                nameof(handler));
        }
    }

    // The compiler puts captured variables into public fields. A lambda that captures only "this" is a method of its own class.
    private static bool IsClosure(Type owner) =>
        owner.IsDefined(typeof(CompilerGeneratedAttribute)) && owner.GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0;
}
