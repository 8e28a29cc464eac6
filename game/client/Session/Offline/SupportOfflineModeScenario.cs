using System.Collections;
using Vek.Cloud.Rooms;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Offline;

/// <summary>Connects the support link to the battle server of an offline passport, and reconnects it after a drop.</summary>
internal sealed class SupportOfflineModeScenario
{
    private const long RestartDelayMs = 5_000;

    /// <summary>Long enough for a battle server to be restarted.</summary>
    private const long MaxOutageMs = 60_000;

    private readonly ScenarioSystem _system = new(State.Idle);
    private RoomPassport? _passport;
    private TimingCoroutine? _restart;

    // Time since an established link last dropped; null if none has in this battle.
    private Stopwatch? _outage;

    public SupportOfflineModeScenario()
    {
        NetworkEngine.OnSetStatus += OnSetStatus;
        _system.Register<ConnectToBattleServerEpisode>(State.ConnectBattleServer);
        _system.Register<EstablishHandShakeEpisode>(State.EstablishHandShake);
        _system.Register<AuthorizePlayerEpisode>(State.AuthorizedOnBattleServer);
        _system.Register<BattleServerVisitingEpisode>(State.BattleServerVisiting);
        _system.OnFail += OnChainFailed;
    }

    /// <summary>Raised when the first attempt to establish the link fails.</summary>
    public event Action? OnScenarioChainFailed;

    /// <summary>Raised with a disconnect code when a dropped link has stayed down for too long.</summary>
    public event Action<int>? OnGameServerDisconnected;

    public enum State
    {
        Idle = 0,
        ConnectBattleServer = 1,
        EstablishHandShake = 2,
        AuthorizedOnBattleServer = 3,
        BattleServerVisiting = 4,
    }

    /// <summary>The support link's own network engine, separate from the cloud client's.</summary>
    public BaseNetworkEngine NetworkEngine { get; } = new();

    /// <summary>True from <see cref="Start"/> until <see cref="Stop"/>, also while the link is down.</summary>
    public bool IsRunning => _passport != null;

    /// <summary>True while the link is connected and authenticated.</summary>
    public bool IsEstablished => _system.CurrentState is State.BattleServerVisiting;

    public void Start(RoomPassport passport)
    {
        (_passport, _outage) = (passport, null);
        Connect(passport);
    }

    public void Stop()
    {
        _passport = null;
        Close(DisconnectCode.ClientOnExit);
    }

    private void Connect(RoomPassport passport)
    {
        Close(DisconnectCode.ClientForceClose);
        var server = new ConnectionConfig(passport.Host, passport.PortUdp, ConnectionProtocol.Udp);
        _system.Start(State.ConnectBattleServer, new ConnectToBattleServerArgument(server, NetworkEngine));
    }

    private void Close(int disconnectCode)
    {
        _system.Stop();
        _restart?.Complete();
        _restart = null;
        NetworkEngine.Disconnect(disconnectCode);
    }

    // Subscribed before the episodes, so the state is still the one in which the link dropped.
    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Disconnected && IsEstablished)
            _outage = Stopwatch.StartNew();
    }

    private void OnChainFailed()
    {
        _restart = TimingManager.Instance.StartCoroutine(RestartWhenReachable(_passport!));
        if (_outage == null)
            OnScenarioChainFailed?.Invoke();
    }

    private IEnumerator RestartWhenReachable(RoomPassport passport)
    {
        do
        {
            yield return new YieldWaitForMilliseconds(RestartDelayMs);
            if (_outage?.ElapsedMilliseconds >= MaxOutageMs)
            {
                Stop();
                OnGameServerDisconnected?.Invoke(DisconnectCode.SystemTimeout);
                yield break;
            }
        }
        while (DeviceInfo.Reachability == Reachability.None);

        Connect(passport);
    }
}
