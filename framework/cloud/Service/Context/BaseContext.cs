using Vek.Cloud.Server;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Vek.Cloud.Service.Context;

/// <summary>
/// A unit of logic in a process that has no clients and communicates only over the service bus. Its handlers, and those of its components,
/// run sequentially on its fiber, which has a thread of its own, because they wait for the database.
/// </summary>
public abstract class BaseContext
{
    private const long UpdateResponsesPeriod = 500;

    private readonly Fiber _fiber;
    private readonly WorkQueue<Action> _work;
    private readonly DelayedActions _delayedActions;
    private readonly ServiceLink _serviceLink;
    private readonly UpdateHandlerDispatcher _updateHandlerDispatcher = new();
    private readonly List<IContextComponent> _components = [];
    private readonly ManualResetEventSlim _hasEnded = new();

    protected BaseContext()
    {
        _fiber = Fiber.CreateBlocking(GetType().Name);
        _work = new WorkQueue<Action>(action => action(), _fiber.Enqueue);
        _delayedActions = new DelayedActions(_fiber);
        _serviceLink = new ServiceLink(StaticSingleton<IBroker, BrokerEngine>.Instance, Schedule);
    }

    public bool IsServiceUsable => _serviceLink.IsServiceUsable;

    /// <summary>The channel on which other processes reach this one.</summary>
    public IServiceChannel PrivateChannel => _serviceLink.PrivateChannel;

    /// <summary>Adds the components and binds the handlers. Call once, before <see cref="Start"/>.</summary>
    public void Init()
    {
        _serviceLink.AttachHandlersToObject(this);
        foreach (var component in FieldComponents.Of<IContextComponent>(this))
            AddCustomComponent(component);
    }

    /// <summary>Adds a component that isn't stored in a field of the context. Call before <see cref="Start"/>.</summary>
    public void AddCustomComponent(IContextComponent component)
    {
        component.Init(this);
        _components.Add(component);
        _serviceLink.AttachHandlersToObject(component);
    }

    /// <summary>Starts processing work, including any queued earlier, and starts the periodic handlers.</summary>
    public virtual void Start()
    {
        _fiber.Start();
        _updateHandlerDispatcher.AttachHandlersToObject(this, _fiber);
        foreach (var component in _components)
            _updateHandlerDispatcher.AttachHandlersToObject(component, _fiber);

        _serviceLink.Start();
        _work.Open();
        _delayedActions.Start();
    }

    /// <summary>Unsubscribes from the bus and ends the fiber once the queue is drained.</summary>
    public void Terminate()
    {
        _serviceLink.Detach();
        _work.End(() =>
        {
            _fiber.Stop();
            _hasEnded.Set();
        });
    }

    /// <summary>Waits until a terminated context has done its queued work. Returns false when the timeout passes first.</summary>
    public bool WaitForEnd(TimeSpan timeout) => _hasEnded.Wait(timeout);

    /// <summary>Returns the first component of this type, or null.</summary>
    public T? GetComponent<T>()
        where T : class => _components.OfType<T>().FirstOrDefault();

    public void Schedule(Action action) => _work.TryAdd(action);

    public IDisposable Schedule(Action action, long delayInMs) => _delayedActions.Add(action, delayInMs);

    /// <summary>Creates a timer whose action runs on the context's fiber, and only while it has something to do.</summary>
    public DemandTimer CreateTimer(long intervalInMs, Func<bool> action) => new(_fiber, intervalInMs, action);

    /// <inheritdoc cref="ServiceLink.SendServiceEvent"/>
    public void SendServiceEvent(IServiceEvent serviceEvent) => _serviceLink.SendServiceEvent(serviceEvent);

    /// <inheritdoc cref="ServiceLink.SendServiceRequest"/>
    public void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback) =>
        _serviceLink.SendServiceRequest(request, callback);

    [UpdateHandler(UpdateResponsesPeriod)]
    internal void UpdateResponses() => _serviceLink.UpdateResponses(UpdateResponsesPeriod);
}
