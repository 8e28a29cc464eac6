using System.Collections;
using Vek.Cloud.Rooms;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Engine.Device;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Offline;

/// <summary>Connects the support link to the battle server of an offline passport, and reconnects it after a drop.</summary>
internal sealed class SupportOfflineModeScenario
{
    private const long RestartDelayMs = 5_000;

    private readonly ScenarioSystem _system = new(State.Idle);
    private TimingCoroutine? _restart;
    private bool _hasBeenEstablished;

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

    /// <summary>Raised with the <see cref="DisconnectCode"/> when the link drops while no battle needs it.</summary>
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

    /// <summary>The passport of the current battle; null before <see cref="Start"/> and after <see cref="Stop"/>.</summary>
    public RoomPassport? Passport { get; private set; }

    /// <summary>True while the link is connected and authenticated.</summary>
    public bool IsEstablished => _system.CurrentState is State.BattleServerVisiting;

    public void Start(RoomPassport passport)
    {
        (Passport, _hasBeenEstablished) = (passport, false);
        Connect(passport);
    }

    public void Stop()
    {
        Close(DisconnectCode.ClientOnExit);
        Passport = null;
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
        if (status != NetworkStatus.Disconnected)
            return;

        _hasBeenEstablished |= IsEstablished;
        if (Passport == null)
            OnGameServerDisconnected?.Invoke(code);
    }

    private void OnChainFailed()
    {
        _restart = TimingManager.Instance.StartCoroutine(RestartWhenReachable(Passport!));
        if (!_hasBeenEstablished)
            OnScenarioChainFailed?.Invoke();
    }

    private IEnumerator RestartWhenReachable(RoomPassport passport)
    {
        do
        {
            yield return new YieldWaitForMilliseconds(RestartDelayMs);
        }
        while (DeviceInfo.Reachability == Reachability.None);

        Connect(passport);
    }
}
