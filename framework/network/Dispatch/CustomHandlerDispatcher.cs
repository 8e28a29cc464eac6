using Vek.Core.Logging;

namespace Vek.Network.Dispatch;

/// <summary>
/// Subscribes attributed methods to events. The owner and each attached object can declare handler kinds, and every object is bound to all
/// kinds regardless of attach order. Not thread-safe.
/// </summary>
public sealed class CustomHandlerDispatcher : BaseHandlerDispatcher
{
    private readonly Dictionary<Type, HandlerInfo> _handlers = [];
    private readonly List<object> _attachedObjects = [];

    /// <summary>Subscribes a bound method to its event.</summary>
    public delegate void AttachHandler(Delegate handler);

    public IReadOnlyList<object> AttachedObjects => _attachedObjects;

    /// <summary>Registers handler kinds. Throws on a duplicate.</summary>
    public void AddHandlers(IEnumerable<HandlerInfo>? handlers)
    {
        foreach (var handler in handlers ?? [])
            _handlers.Add(handler.AttributeType, handler);
    }

    public void AttachCurrentObjectToAllHandlers(object target)
    {
        AttachHandlersToObject(target, _handlers);
        _attachedObjects.Add(target);
    }

    /// <summary>
    /// Attaches an object together with its own handler kinds. Existing objects are bound to the new kinds, and the new object to all.
    /// </summary>
    public void ProcessCustomHandlers(object subscribedObject, IReadOnlyCollection<HandlerInfo>? customHandlers)
    {
        if (customHandlers is { Count: > 0 })
        {
            AddHandlers(customHandlers);
            var added = customHandlers.ToDictionary(handler => handler.AttributeType);
            foreach (var attached in _attachedObjects)
                AttachHandlersToObject(attached, added);
        }

        AttachCurrentObjectToAllHandlers(subscribedObject);
    }

    private static void AttachHandlersToObject(object target, Dictionary<Type, HandlerInfo> handlers)
    {
        foreach (var data in GetObjectMethodsData(target.GetType()))
        {
            if (!handlers.TryGetValue(data.AttributeType, out var handler))
                continue;

            try
            {
                handler.AttachHandler(data.Method.CreateDelegate(handler.HandlerType, target));
            }
            catch (Exception ex)
            {
                Log.Error($"Error init of customHandlerInfo  {target.GetType().FullName} {data.Method.Name}\n exc = {ex}");
            }
        }
    }

    /// <summary>A handler kind: the attribute that marks its methods, their delegate type, and how to subscribe them.</summary>
    public sealed record HandlerInfo(Type AttributeType, Type HandlerType, AttachHandler AttachHandler)
    {
        /// <summary>
        /// Declares a handler kind, for example <c>HandlerInfo.Create&lt;PeerLeftAttribute, Action&lt;IClientPeer&gt;&gt;(h => OnPeerLeft
        /// += h)</c>.
        /// </summary>
        public static HandlerInfo Create<TAttribute, THandler>(Action<THandler> attach)
            where TAttribute : Attribute
            where THandler : Delegate =>
            new(typeof(TAttribute), typeof(THandler), handler => attach((THandler)handler));
    }
}
