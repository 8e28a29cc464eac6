/*
 * Connects the network client and the battle engine to an offline bridge instead of a socket.
 * `Join` sends a handshake; the answer triggers `LogIn`, and the `AuthEvent` after it triggers
 * `Enter`, which asks for the room. What the client sends surfaces in `OnSent`, and a test answers
 * through `Receive`. The constructor replaces process-wide singletons, so only one instance may
 * live at a time and it must be disposed.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Events;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Vek.Testing;

/// <summary>The in-process client. Unless a server runs in the process too, the test acts as the server.</summary>
public sealed class LocalClient : IOfflineServerPeer, IDisposable
{
    private readonly ClientTicks _ticks = new();
    private int _userId;
    private RoomPassport? _passport;

    /// <summary>
    /// The caller keeps the time provider and must advance it itself: `Frame` raises the updates
    /// but doesn't move the clock.
    /// </summary>
    public LocalClient(TimeProvider time)
    {
        Clock.Replace(time);
        ParamRegistrator.Register();
        GlobalContext.Instance.Reset();
        EventDispatcher.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        GlobalContext.Instance.Add<BaseNetworkEngine>();
        // Two calls, as the login messages and the battle messages are looked up through different
        // types' assemblies.
        Engine.Init(typeof(AuthRequest).Assembly, null);
        Engine.Init(typeof(GameInfoEvent).Assembly, null);
        OfflineBridge.CreateServerPeer += CreateServerPeer;
        Engine.OnHandShakeOperationReceived += _ => LogIn();
        _ = new NetworkEventObserver<AuthEvent>(_ => Enter());
        // Reset before it is read, so that `Battle` is a new engine without an earlier test's
        // state.
        OrvaneEngine.ResetInstance();
        Battle = OrvaneEngine.Instance;
    }

    /// <summary>Raised for every operation that the client sends.</summary>
    public event Action<INetworkOperation>? OnSent;

    public BaseNetworkEngine Engine => NetworkEngine.Instance;

    public IOrvane Battle { get; }

    /// <summary>
    /// Used alone, it leaves the user ID at 0 and the passport null; `Join` sets both for the
    /// login.
    /// </summary>
    public void Connect() => Engine.Connect(new ConnectionConfig("battle", 1, ConnectionProtocol.Offline));

    /// <summary>Connects, logs in and goes into a battle.</summary>
    public void Join(int userId, RoomPassport passport)
    {
        (_userId, _passport) = (userId, passport);
        // These values are set before the handshake goes out, because its answer makes `LogIn` and
        // later `Enter` read them.
        OwnerManager.Instance.HeroUserId = () => userId;
        Connect();
        Engine.Send(new HandShakeOperation());
    }

    /// <summary>Delivers an operation as if the server had sent it.</summary>
    public void Receive(INetworkOperation operation) => OfflineBridge.ServerSendOperation(operation);

    public void Frame(int milliseconds) => _ticks.Frame(milliseconds);

    public void Dispose()
    {
        Engine.Disconnect(DisconnectCode.ClientForceClose);
        // The event is static: a handler left behind would offer this disposed client as the
        // server peer of the next connection.
        OfflineBridge.CreateServerPeer -= CreateServerPeer;
        OrvaneEngine.ResetInstance();
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }

    void IOfflineServerPeer.Receive(INetworkOperation operation) => OnSent?.Invoke(operation);

    void IOfflineServerPeer.Disconnect(byte code)
    {
    }

    private void LogIn()
    {
        var login = NetworkPool.GetOperation<AuthRequest>();
        login.UserName.Value = "player " + _userId;
        login.UserId.Value = _userId;
        login.SessionId.Value = 1;
        new SendRequestTask(login).Launch();
    }

    private void Enter()
    {
        var entrance = NetworkPool.GetOperation<JoinRoomRequest>();
        entrance.Passport.Value = _passport!;
        new SendRequestTask(entrance).Launch();
    }

    /// <summary>
    /// The client is its own server peer, which is how its outgoing operations reach `OnSent`.
    /// </summary>
    private IOfflineServerPeer CreateServerPeer(OfflineTransportPeer transportPeer) => this;
}
