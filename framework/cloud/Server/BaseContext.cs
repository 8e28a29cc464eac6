using Vek.Cloud.Service;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.Service;
using Vek.Network.Transport;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Cloud.Server;

/// <summary>
/// A unit of server logic that holds peers and components. All its work runs sequentially on its fiber, so handlers need no locks for the
/// context's own state.
/// </summary>
public abstract class BaseContext : IContext, IScheduler, IPeerContainer
{
    private const long UpdateResponsesPeriod = 500;

    private readonly Dictionary<int, IClientPeer> _peers = []; // changed on the fiber only, and then under its own lock
    private readonly Fiber _fiber;
    private readonly WorkQueue<Job> _work;
    private readonly CustomHandlerDispatcher _customHandlerDispatcher = new();
    private readonly RequestHandlerDispatcher _requestHandlerDispatcher;
    private readonly UpdateHandlerDispatcher _updateHandlerDispatcher = new();
    private readonly ServiceLink _serviceLink;
    private readonly List<IContextComponent> _components = [];
    private readonly DelayedActions _delayedActions;
    private readonly SharedFrame _frame = new();
    private readonly ManualResetEventSlim _hasEnded = new();
    private volatile int _peersAmount;
    private bool _isRunning;
    private volatile bool _isStopping;
    private int _isTerminated;

    /// <summary>Derived classes declare their components with field initializers, which run before this constructor.</summary>
    /// <param name="contextStorage">The registry that lists the context while it runs. With null, other contexts can't find it.</param>
    /// <param name="fiber">Runs the context. A context that blocks needs one with a thread of its own.</param>
    protected BaseContext(ContextStorage? contextStorage, Fiber? fiber = null)
    {
        ContextStorage = contextStorage;
        _fiber = fiber ?? new Fiber(GetType().Name);
        _work = new WorkQueue<Job>(Run, _fiber.Enqueue);
        _delayedActions = new DelayedActions(_fiber);
        _requestHandlerDispatcher = new RequestHandlerDispatcher(GetType().FullName!);
        _serviceLink = new ServiceLink(StaticSingleton<IBroker, BrokerEngine>.Instance, Schedule);
        if (contextStorage == null)
            Log.Info("Context " + GetType().FullName + " created with no ContextStorage, may lead to leakage");
    }

    public event Action? OnStartContext;

    public event Action? OnStopContext;

    public event Action? OnResetContext;

    public event Action? OnTerminateContext;

    /// <summary>Raised when a peer has joined, with the data passed to <see cref="Join"/>.</summary>
    public event Action<IClientPeer, object[]?>? OnPeerJoined;

    public event Action<IClientPeer>? OnPeerLeft;

    public event Action<IClientPeer>? OnPeerDisconnected;

    public ContextStorage? ContextStorage { get; }

    public int PeersAmount => _peersAmount;

    public int BotsAmount => BotsAmountHandler?.Invoke() ?? 0;

    /// <summary>Provides the bot count. Set by the component that runs bots, and called from any thread.</summary>
    public Func<int>? BotsAmountHandler { get; set; }

    public bool IsServiceUsable => _serviceLink.IsServiceUsable;

    /// <inheritdoc cref="ServiceLink.IsServiceLost"/>
    public bool IsServiceLost => _serviceLink.IsServiceLost;

    /// <summary>The channel on which other servers reach this process.</summary>
    public IServiceChannel PrivateChannel => _serviceLink.PrivateChannel;

    /// <summary>Initializes and starts the context. Terminates it if that throws.</summary>
    public void Launch()
    {
        try
        {
            Init();
            Start();
        }
        catch
        {
            Terminate();
            throw;
        }
    }

    /// <summary>Adds the components and binds the handlers. Call once, before <see cref="Start"/>.</summary>
    public virtual void Init()
    {
        _customHandlerDispatcher.AddHandlers(
        [
            HandlerInfo.Create<OnStartContextHandlerAttribute, Action>(handler => OnStartContext += handler),
            HandlerInfo.Create<OnStopContextHandlerAttribute, Action>(handler => OnStopContext += handler),
            HandlerInfo.Create<OnResetContextHandlerAttribute, Action>(handler => OnResetContext += handler),
            HandlerInfo.Create<OnTerminateContextHandlerAttribute, Action>(handler => OnTerminateContext += handler),
            HandlerInfo.Create<OnPeerJoinedHandlerAttribute, Action<IClientPeer, object[]?>>(handler => OnPeerJoined += handler),
            HandlerInfo.Create<OnPeerLeftHandlerAttribute, Action<IClientPeer>>(handler => OnPeerLeft += handler),
            HandlerInfo.Create<OnPeerDisconnectedHandlerAttribute, Action<IClientPeer>>(handler => OnPeerDisconnected += handler),
        ]);
        ContextStorage?.OnContextInit(this);
        _customHandlerDispatcher.AttachCurrentObjectToAllHandlers(this);
        _requestHandlerDispatcher.AttachHandlersToObject(this);
        _serviceLink.AttachHandlersToObject(this);
        foreach (var component in FieldComponents.Of<IContextComponent>(this))
            AddCustomComponent(component);
    }

    /// <summary>Starts processing work, including any queued earlier, and starts the periodic handlers.</summary>
    public virtual void Start()
    {
        ContextStorage?.OnContextStarted(this);
        _fiber.Start();
        OnStartContext?.Invoke(); // unguarded: an exception here aborts the start
        _isRunning = true;
        _updateHandlerDispatcher.AttachHandlersToObject(this, _fiber);
        foreach (var component in _components)
            _updateHandlerDispatcher.AttachHandlersToObject(component, _fiber);

        _serviceLink.Start();
        _delayedActions.Start();
        _work.Open();
    }

    /// <summary>Disconnects all peers. The fiber ends once they have left and the queue is empty. Idempotent.</summary>
    public virtual void Stop()
    {
        IClientPeer[] peers;
        lock (_peers)
        {
            if (_isStopping)
                return;

            _isStopping = true;
            peers = [.. _peers.Values];
        }

        ContextStorage?.OnContextStoped(this);
        _serviceLink.Detach();
        foreach (var peer in peers)
            peer.Disconnect(DisconnectCode.ContextTerminate);

        ScheduleOrRun(() => Raise(OnStopContext, nameof(Stop))); // server shutdown calls this from another thread
        if (peers.Length == 0)
            _work.End(OnEnded);
    }

    public virtual void Reset() => ScheduleOrRun(() => Raise(OnResetContext, nameof(Reset)));

    /// <summary>Stops the context permanently and raises <see cref="OnTerminateContext"/>.</summary>
    public virtual void Terminate()
    {
        if (Interlocked.Exchange(ref _isTerminated, 1) != 0)
            return;

        Stop();
        ScheduleOrRun(() => Raise(OnTerminateContext, nameof(Terminate)));
    }

    /// <summary>Waits until a stopped context has finished its remaining work. Returns false on timeout.</summary>
    public bool WaitForEnd(TimeSpan timeout) => _hasEnded.Wait(timeout);

    /// <summary>Queues a request, retaining it until it has been handled.</summary>
    public virtual void HandleRequest(INetworkRequest request, IClientPeer peer, Action? onComplete)
    {
        request.Retain();
        if (_work.TryAdd(new Job(onComplete, request, peer)))
            return;

        request.Release();
        onComplete?.Invoke();
    }

    public virtual bool Join(IClientPeer peer, Action? onJoinCompleted, object[]? data)
    {
        if (!peer.OnStartSwitchingContext())
            return false;

        if (TrySchedule(() => TakeOver(peer, onJoinCompleted, data)))
            return true;

        peer.OnFinishSwitchingContext();
        return false;
    }

    public virtual void Leave(IClientPeer peer, Action? onLeaveCompleted) => ScheduleOrRun(() =>
    {
        peer.OnStartHandleRequest(); // keeps the peer's data alive until the handlers finish
        Remove(peer);
        peer.OnEndHandleRequest();
        onLeaveCompleted?.Invoke();
    });

    public virtual void OnDisconnect(IClientPeer peer)
    {
        peer.OnStartHandleRequest(); // retain now: a pending context switch may finish first
        ScheduleOrRun(() =>
        {
            Remove(peer);
            Raise(OnPeerDisconnected, peer, nameof(OnDisconnect));
            peer.OnEndHandleRequest();
        });
    }

    public virtual void SendServiceEvent(IServiceEvent serviceEvent) => _serviceLink.SendServiceEvent(serviceEvent);

    public virtual void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback) =>
        _serviceLink.SendServiceRequest(request, callback);

    public virtual T? GetComponent<T>()
        where T : class => _components.OfType<T>().FirstOrDefault();

    /// <summary>Adds a component that isn't stored in a field of the context, typically from a context initializer.</summary>
    public void AddCustomComponent(IContextComponent component)
    {
        var handlers = component.GetHandlers();
        component.Init(this);
        _components.Add(component);
        _customHandlerDispatcher.ProcessCustomHandlers(component, handlers);
        _requestHandlerDispatcher.AttachHandlersToObject(component);
        _serviceLink.AttachHandlersToObject(component);
        if (_isRunning)
            _updateHandlerDispatcher.AttachHandlersToObject(component, _fiber);
    }

    public virtual void Schedule(Action callback) => TrySchedule(callback);

    public virtual void Schedule<T>(Action<T> callback, T arg) => TrySchedule(() => callback(arg));

    public virtual void Schedule<T1, T2>(Action<T1, T2> callback, T1 first, T2 second) => TrySchedule(() => callback(first, second));

    public void Schedule<T1, T2, T3>(Action<T1, T2, T3> callback, T1 first, T2 second, T3 third) =>
        TrySchedule(() => callback(first, second, third));

    public virtual IDisposable Schedule(Action callback, long delayInMs) => _delayedActions.Add(callback, delayInMs);

    /// <summary>Creates a timer whose action runs on the context's fiber, and only while it has something to do.</summary>
    public DemandTimer CreateTimer(long intervalInMs, Func<bool> action) => new(_fiber, intervalInMs, action);

    /// <summary>Queues a callback, or runs it immediately if the context has ended. For work that must not be dropped.</summary>
    public void ScheduleOrRun(Action callback)
    {
        if (!TrySchedule(callback))
            callback();
    }

    public virtual void ForEachPeer(Action<IClientPeer> callback)
    {
        foreach (var peer in _peers.Values)
        {
            if (!peer.Destroying)
                callback(peer);
        }
    }

    /// <summary>Returns a snapshot of the peers. Thread-safe.</summary>
    public IReadOnlyList<IClientPeer> GetPeers()
    {
        lock (_peers)
            return [.. _peers.Values];
    }

    /// <summary>Sends an operation to all peers, optionally excluding one. Call on the fiber.</summary>
    public void Broadcast(INetworkOperation operation, IClientPeer? except = null)
    {
        operation.Retain(); // otherwise the first completed send would return it to the pool
        _frame.Clear();
        foreach (var peer in _peers.Values)
        {
            if (peer != except && !peer.Destroying)
                peer.Send(operation, _frame);
        }

        operation.Release();
    }

    [UpdateHandler(UpdateResponsesPeriod)]
    internal void UpdateResponses()
    {
        _requestHandlerDispatcher.UpdateResponse(UpdateResponsesPeriod);
        _serviceLink.UpdateResponses(UpdateResponsesPeriod);
    }

    // Invokes every handler, even if an earlier one throws.
    private static void Raise(Action? handlers, string operation)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guard(handler, operation);
    }

    private static void Raise(Action<IClientPeer>? handlers, IClientPeer peer, string operation)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guard(() => handler(peer), operation);
    }

    private static void Guard(Action step, string operation)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Log.Error($"[IMPORTANT] Exeption during IContext.{operation} {exception}");
        }
    }

    private bool TrySchedule(Action callback) => _work.TryAdd(new Job(callback));

    private void Run(Job job)
    {
        if (job.Request == null)
        {
            job.Callback!();
            return;
        }

        try
        {
            _requestHandlerDispatcher.ProcessHandleRequest(job.Request, job.Peer!);
        }
        catch (Exception exception)
        {
            Log.Error("[IMPORTANT] Exception during IContext.HandleRequest " + exception);
        }

        job.Request.Release();
        job.Callback?.Invoke();
    }

    private void TakeOver(IClientPeer peer, Action? onJoinCompleted, object[]? data)
    {
        if (peer.Context is { } previous)
            previous.Leave(peer, Arrive);
        else
            Arrive();

        // Runs on the previous context's fiber, or on this one's.
        void Arrive()
        {
            if (!TrySchedule(() => Add(peer, onJoinCompleted, data)))
                RejectPeer(peer);
        }
    }

    private void Add(IClientPeer peer, Action? onJoinCompleted, object[]? data)
    {
        peer.OnStartHandleRequest();
        try
        {
            if (!TryEnter(peer))
                return;

            peer.OnFinishSwitchingContext();
            foreach (var handler in Delegate.EnumerateInvocationList(OnPeerJoined))
                Guard(() => handler(peer, data), nameof(Join));

            onJoinCompleted?.Invoke();
        }
        finally
        {
            peer.OnEndHandleRequest();
        }
    }

    /// <summary>
    /// Adds a peer atomically: either it is added and this context will be notified of its disconnect, or it is not counted at all.
    /// </summary>
    private bool TryEnter(IClientPeer peer)
    {
        lock (_peers)
        {
            if (!_isStopping)
            {
                if (!peer.Destroying)
                    peer.Context = this;

                if (peer.Destroying || peer.Context != this)
                {
                    Log.Info("! player disconnected during the context change, nothing terrible");
                    return false;
                }

                _peers[peer.PeerId] = peer;
                _peersAmount = _peers.Count;
                return true;
            }
        }

        RejectPeer(peer);
        return false;
    }

    /// <summary>Disconnects a peer whose target context ended during the switch, because it can't return to its previous one.</summary>
    private static void RejectPeer(IClientPeer peer)
    {
        peer.OnFinishSwitchingContext();
        peer.Disconnect(DisconnectCode.ContextTerminate);
    }

    private void Remove(IClientPeer peer)
    {
        lock (_peers)
        {
            if (!_peers.Remove(peer.PeerId))
                return; // already removed: it disconnected during a context switch

            _peersAmount = _peers.Count;
        }

        peer.Context = null;
        Raise(OnPeerLeft, peer, nameof(Leave));
        if (_isStopping && _peersAmount == 0)
            _work.End(OnEnded);
    }

    private void OnEnded()
    {
        _fiber.Stop();
        _hasEnded.Set();
    }

    /// <summary>A callback, or a request with its completion callback.</summary>
    private readonly record struct Job(Action? Callback, INetworkRequest? Request = null, IClientPeer? Peer = null);
}
