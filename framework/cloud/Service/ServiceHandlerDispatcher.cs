using Vek.Core.Logging;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>The handlers of one context for one kind of service message, by operation code.</summary>
public abstract class ServiceHandlerDispatcher<TAttribute, THandler> : BaseHandlerDispatcher
    where TAttribute : ServiceHandlerAttribute
    where THandler : Delegate
{
    private volatile Dictionary<byte, THandler> _handlers = []; // replaced by each change, because the bus reads it on other threads

    /// <summary>
    /// Binds the attributed methods and returns true if there were any. Throws on a wrong signature or a duplicate operation code.
    /// </summary>
    public bool AttachHandlersToObject(object target)
    {
        var handlers = new Dictionary<byte, THandler>(_handlers);
        foreach (var (method, attribute) in MarkedMethods<TAttribute>(target))
        {
            var code = attribute.OperationCode;
            if (handlers.ContainsKey(code))
                Log.Error($"OperationCode = {code} already registered. Target ={target}");

            handlers.Add(code, method.CreateDelegate<THandler>(target));
        }

        if (handlers.Count == _handlers.Count)
            return false;

        _handlers = handlers;
        return true;
    }

    /// <summary>Whether a context has to be woken for the message. Thread-safe.</summary>
    public bool Handles(IServiceOperation operation) => _handlers.ContainsKey(operation.OperationCode);

    protected THandler? HandlerOf(IServiceOperation operation) => _handlers.GetValueOrDefault(operation.OperationCode);
}

/// <summary>Routes a service event to its handler, if there is one.</summary>
public sealed class ServiceEventHandlerDispatcher : ServiceHandlerDispatcher<ServiceEventHandlerAttribute, Action<IServiceEvent>>
{
    public void ProcessHandleEvent(IServiceEvent serviceEvent)
    {
        try
        {
            HandlerOf(serviceEvent)?.Invoke(serviceEvent);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
