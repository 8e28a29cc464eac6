using Vek.Core.Cleaning;
using Vek.Network.GameServer;

namespace Vek.Network.Client;

/// <summary>
/// A subscription to network events of exactly type T. It lasts until <see cref="Unsubscribe"/> and keeps the handler's target alive. The
/// handler must retain an event to keep it beyond the call.
/// </summary>
public sealed class NetworkEventObserver<T> : ICleanable
    where T : class, INetworkEvent
{
    private readonly BaseNetworkEngine _networkEngine;
    private Action<T>? _handler;

    /// <summary>Creates an observer that is inactive until <see cref="Subscribe"/> is called.</summary>
    public NetworkEventObserver(BaseNetworkEngine networkEngine) => _networkEngine = networkEngine;

    public NetworkEventObserver(Action<T> handler)
        : this(handler, NetworkEngine.Instance)
    {
    }

    public NetworkEventObserver(Action<T> handler, BaseNetworkEngine networkEngine)
        : this(networkEngine) => Subscribe(handler);

    /// <summary>Subscribes, replacing any previous handler.</summary>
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
