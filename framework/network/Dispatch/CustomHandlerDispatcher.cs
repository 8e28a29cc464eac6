using Vek.Core.Logging;

namespace Vek.Network.Dispatch;

/// <summary>
/// Binds marked methods to what their owner raises. The owner and the objects that join it declare kinds of handlers; every object gets the
/// kinds of all others, whichever came first. One thread at a time.
/// </summary>
public sealed class CustomHandlerDispatcher : BaseHandlerDispatcher
{
    private readonly Dictionary<Type, HandlerInfo> _handlers = [];
    private readonly List<object> _attachedObjects = [];

    /// <summary>Subscribes a bound method to the event that it is for.</summary>
    public delegate void AttachHandler(Delegate handler);

    public IReadOnlyList<object> AttachedObjects => _attachedObjects;

    /// <summary>Makes kinds known. One that is known already fails.</summary>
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

    /// <summary>Takes in an object that brings kinds of its own: they reach all objects before it, and it gets all kinds.</summary>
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

    /// <summary>A kind of handler: the attribute that marks the methods, the form they must have, and what is done with each.</summary>
    public sealed record HandlerInfo(Type AttributeType, Type HandlerType, AttachHandler AttachHandler)
    {
        /// <summary>
        /// The usual way to declare a kind:
        /// <c>HandlerInfo.Create&lt;PeerLeftAttribute, Action&lt;IClientPeer&gt;&gt;(h => OnPeerLeft += h)</c>.
        /// </summary>
        public static HandlerInfo Create<TAttribute, THandler>(Action<THandler> attach)
            where TAttribute : Attribute
            where THandler : Delegate =>
            new(typeof(TAttribute), typeof(THandler), handler => attach((THandler)handler));
    }
}
