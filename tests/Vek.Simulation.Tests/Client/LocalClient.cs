/*
 * Boots the process-wide client singletons on top of the offline transport, so that a test can
 * play the server. The constructor sets up clock, context and engine and subscribes the bridge's
 * peer factory; once Connect runs, this object is the server's end. What the client sends comes
 * out of OnSent, Tell feeds answers in, and Frame moves the client's ticks. The state is global,
 * so a process holds one instance at a time.
 */
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Vek.Simulation.Tests.Client;

/// <summary>The client of this process, without a window. Whoever made it plays the server.</summary>
internal sealed class LocalClient : IOfflineServerPeer, IDisposable
{
    private readonly ClientTicks _ticks = new();

    public LocalClient(TimeProvider time)
    {
        Clock.Replace(time);
        ParamRegistrator.Register();
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        GlobalContext.Instance.Add<BaseNetworkEngine>();
        Engine.Init(typeof(AuthRequest).Assembly, null);
        Engine.Init(typeof(GameInfoEvent).Assembly, null);
        OfflineBridge.CreateServerPeer += CreateServerPeer;
        // Reset comes before the read, because Battle keeps this reference and would otherwise
        // hold an instance left by an earlier client.
        OrvaneEngine.ResetInstance();
        Battle = OrvaneEngine.Instance;
    }

    /// <summary>The client has sent something.</summary>
    public event Action<INetworkOperation>? OnSent;

    public BaseNetworkEngine Engine => NetworkEngine.Instance;

    public IOrvane Battle { get; }

    public void Connect() => Engine.Connect(new ConnectionConfig("battle", 1, ConnectionProtocol.Offline));

    /// <summary>Says something as the server.</summary>
    public void Tell(INetworkOperation operation) => OfflineBridge.ServerSendOperation(operation);

    public void Frame(int milliseconds) => _ticks.Frame(milliseconds);

    public void Dispose()
    {
        Engine.Disconnect(DisconnectCode.ClientForceClose);
        // The bridge's event is static: a handler left on it would keep this object alive and
        // answer for the next client.
        OfflineBridge.CreateServerPeer -= CreateServerPeer;
        OrvaneEngine.ResetInstance();
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }

    void IOfflineServerPeer.Receive(INetworkOperation operation) => OnSent?.Invoke(operation);

    void IOfflineServerPeer.Disconnect(byte code)
    {
    }

    private IOfflineServerPeer CreateServerPeer(OfflineTransportPeer transportPeer) => this;
}
