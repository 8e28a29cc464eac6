using Vek.Core.Logging;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>The handlers of one context for one kind of service message, by operation code.</summary>
public abstract class ServiceHandlerDispatcher<TAttribute, THandler> : BaseHandlerDispatcher
    where TAttribute : ServiceHandlerAttribute
    where THandler : Delegate
{
    private readonly Dictionary<byte, THandler> _handlers = [];

    /// <summary>
    /// Binds the attributed methods and returns true if there were any. Throws on a wrong signature or a duplicate operation code.
    /// </summary>
    public bool AttachHandlersToObject(object target)
    {
        var countBefore = _handlers.Count;
        foreach (var (method, attribute) in MarkedMethods<TAttribute>(target))
        {
            var code = attribute.OperationCode;
            if (_handlers.ContainsKey(code))
                Log.Error($"OperationCode = {code} already registered. Target ={target}");

            _handlers.Add(code, method.CreateDelegate<THandler>(target));
        }

        return _handlers.Count > countBefore;
    }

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
