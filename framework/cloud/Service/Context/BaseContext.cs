using Vek.Cloud.Server;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Vek.Cloud.Service.Context;

/// <summary>
/// A unit of logic of a process that has no clients and lives on the service bus alone. Its handlers, and those of its components, run on
/// its fiber, one at a time.
/// </summary>
public abstract class BaseContext
{
    private const long UpdateResponsesPeriod = 500;

    private readonly Fiber _fiber;
    private readonly WorkQueue<Action> _work;
    private readonly ServiceLink _serviceLink;
    private readonly UpdateHandlerDispatcher _updateHandlerDispatcher = new();
    private readonly List<IContextComponent> _components = [];
    private readonly ManualResetEventSlim _hasEnded = new();

    protected BaseContext()
    {
        _fiber = new Fiber(GetType().Name);
        _work = new WorkQueue<Action>(action => action(), _fiber.Enqueue);
        _serviceLink = new ServiceLink(StaticSingleton<IBroker, BrokerEngine>.Instance, Schedule);
    }

    public bool IsServiceUsable => _serviceLink.IsServiceUsable;

    /// <summary>Where other processes reach this one.</summary>
    public IServiceChannel PrivateChannel => _serviceLink.PrivateChannel;

    /// <summary>Assembles the context. Called once, before <see cref="Start"/>.</summary>
    public void Init()
    {
        _serviceLink.AttachHandlersToObject(this);
        foreach (var component in FieldComponents.Of<IContextComponent>(this))
            AddCustomComponent(component);
    }

    /// <summary>Adds a component that no field of the context holds. Before <see cref="Start"/>.</summary>
    public void AddCustomComponent(IContextComponent component)
    {
        component.Init(this);
        _components.Add(component);
        _serviceLink.AttachHandlersToObject(component);
    }

    /// <summary>What has arrived meanwhile runs from now on, and the periodic handlers begin.</summary>
    public virtual void Start()
    {
        _fiber.Start();
        _updateHandlerDispatcher.AttachHandlersToObject(this, _fiber);
        foreach (var component in _components)
            _updateHandlerDispatcher.AttachHandlersToObject(component, _fiber);

        _work.Open();
    }

    /// <summary>Takes nothing more from the bus and ends the fiber when everything queued is done.</summary>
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

    /// <summary>The component of this type that was added first, or none.</summary>
    public T? GetComponent<T>()
        where T : class => _components.OfType<T>().FirstOrDefault();

    public void Schedule(Action action) => _work.TryAdd(action);

    /// <inheritdoc cref="ServiceLink.SendServiceEvent"/>
    public void SendServiceEvent(IServiceEvent serviceEvent) => _serviceLink.SendServiceEvent(serviceEvent);

    /// <inheritdoc cref="ServiceLink.SendServiceRequest"/>
    public void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback) =>
        _serviceLink.SendServiceRequest(request, callback);

    [UpdateHandler(UpdateResponsesPeriod)]
    internal void UpdateResponses() => _serviceLink.UpdateResponses(UpdateResponsesPeriod);
}
