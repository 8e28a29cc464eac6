using System.Diagnostics;
using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;
using Vek.Core.Logging;

namespace Vek.Core.Events;

/// <summary>A delegate that references its target weakly. Static handlers never expire.</summary>
public sealed class WeakDelegate<T>
{
    private readonly Action<T>? _staticHandler;

    // Keeps the delegate alive for exactly as long as its target.
    private DependentHandle _handler;

    public WeakDelegate()
    {
    }

    public WeakDelegate(Action<T> handler)
    {
        IsSet = true;
        if (handler.Target == null)
        {
            _staticHandler = handler;
            return;
        }

        ReportCapturingLambda(handler);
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

    // Nothing else references the closure of a lambda that captures locals, so the handler would be lost at the next garbage collection.
    [Conditional("DEBUG")]
    private static void ReportCapturingLambda(Action<T> handler)
    {
        var owner = handler.Target!.GetType();
        if (owner.IsDefined(typeof(CompilerGeneratedAttribute)) && owner.GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0)
            Log.Error($"weak delegate :: {handler.Method.Name} of {owner.FullName} captures local variables and will be lost");
    }
}
