using System.Diagnostics;
using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;
using Vek.Core.Logging;

namespace Vek.Core.Events;

/// <summary>A handler that doesn't keep its owner alive. A static handler has no owner and is never forgotten.</summary>
public sealed class WeakDelegate<T>
{
    private readonly Action<T>? _staticHandler;

    // The handler lives exactly as long as its owner: it hangs on the owner, not on this object.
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

        RefuseHiddenOwner(handler);
        _handler = new DependentHandle(handler.Target, handler);
    }

    ~WeakDelegate() => _handler.Dispose();

    /// <summary>False when nothing is held, or once a call has found the owner gone.</summary>
    public bool IsSet { get; private set; }

    /// <summary>Calls the handler; false when there is none any more.</summary>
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

    // A lambda that captures a local variable belongs to a hidden object that nobody else holds: it would fall silent at the next
    // garbage collection.
    [Conditional("DEBUG")]
    private static void RefuseHiddenOwner(Action<T> handler)
    {
        var owner = handler.Target!.GetType();
        if (owner.IsDefined(typeof(CompilerGeneratedAttribute)) && owner.GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0)
            Log.Error($"weak delegate :: {handler.Method.Name} of {owner.FullName} captures local variables and will be lost");
    }
}
