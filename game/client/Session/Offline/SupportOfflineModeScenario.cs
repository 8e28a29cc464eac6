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
    private RoomPassport? _passport;
    private TimingCoroutine? _restart;

    public SupportOfflineModeScenario()
    {
        NetworkEngine.OnSetStatus += OnSetStatus;
        _system.Register<ConnectToBattleServerEpisode>(State.ConnectBattleServer);
        _system.Register<EstablishHandShakeEpisode>(State.EstablishHandShake);
        _system.Register<AuthorizePlayerEpisode>(State.AuthorizedOnBattleServer);
        _system.Register<BattleServerVisitingEpisode>(State.BattleServerVisiting);
        _system.OnFail += () => OnScenarioChainFailed?.Invoke();
    }

    public event Action? OnScenarioChainFailed;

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

    public void Start(RoomPassport passport)
    {
        Close(DisconnectCode.ClientForceClose);
        _passport = passport;
        var server = new ConnectionConfig(passport.Host, passport.PortUdp, ConnectionProtocol.Udp);
        _system.Start(State.ConnectBattleServer, new ConnectToBattleServerArgument(server, NetworkEngine));
    }

    public void Stop() => Close(DisconnectCode.ClientOnExit);

    // The scenario's own disconnect must not schedule a restart.
    private void Close(int disconnectCode)
    {
        _system.Stop();
        CancelRestart();
        NetworkEngine.OnSetStatus -= OnSetStatus;
        NetworkEngine.Disconnect(disconnectCode);
        NetworkEngine.OnSetStatus += OnSetStatus;
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected)
            return;

        if (_passport == null)
        {
            OnGameServerDisconnected?.Invoke(code);
            return;
        }

        CancelRestart();
        _restart = TimingManager.Instance.StartCoroutine(RestartWhenReachable(_passport));
    }

    private IEnumerator RestartWhenReachable(RoomPassport passport)
    {
        do
            yield return new YieldWaitForMilliseconds(RestartDelayMs);
        while (DeviceInfo.Reachability == Reachability.None);

        Start(passport);
    }

    private void CancelRestart()
    {
        _restart?.Complete();
        _restart = null;
    }
}
