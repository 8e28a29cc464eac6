using Vek.Core.Cleaning;
using Vek.Network.GameServer;

namespace Vek.Network.Client;

/// <summary>Hands the events of exactly one class to a handler, which retains what it keeps beyond the call.</summary>
public sealed class NetworkEventObserver<T> : ICleanable
    where T : class, INetworkEvent
{
    private readonly BaseNetworkEngine _networkEngine;
    private Action<T>? _handler;

    /// <summary>Observes nothing until <see cref="Subscribe"/>.</summary>
    public NetworkEventObserver(BaseNetworkEngine networkEngine) => _networkEngine = networkEngine;

    public NetworkEventObserver(Action<T> handler)
        : this(handler, NetworkEngine.Instance)
    {
    }

    public NetworkEventObserver(Action<T> handler, BaseNetworkEngine networkEngine)
        : this(networkEngine) => Subscribe(handler);

    /// <summary>Replaces the handler, if there is one.</summary>
    public void Subscribe(Action<T> handler)
    {
        Unsubscribe();
        _handler = handler;
        _networkEngine.OnNetworkEventReceived += OnReceive;
    }

    public void Unsubscribe()
    {
        _handler = null;
        _networkEngine.OnNetworkEventReceived -= OnReceive;
    }

    public void Cleanup() => Unsubscribe();

    private void OnReceive(INetworkEvent networkEvent)
    {
        if (networkEvent.GetType() == typeof(T))
            _handler?.Invoke((T)networkEvent);
    }
}
