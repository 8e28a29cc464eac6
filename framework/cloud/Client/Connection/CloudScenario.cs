using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.GameServer;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Network.Client;
using static Vek.Cloud.Client.CloudSettings;

namespace Vek.Cloud.Client.Connection;

/// <summary>
/// The client's connection as one chain of episodes, from the master server through a lobby server into a room on a battle server. A
/// failed episode ends the chain and leaves the connection as it is.
/// </summary>
internal sealed class CloudScenario
{
    private readonly ScenarioSystem _system = new(ScenarioState.Idle);

    public CloudScenario()
    {
        _system.Register<ConnectToMasterServer>(ScenarioState.MasterServer);
        _system.Register<ChooseLobbyServer>(ScenarioState.ChooseLobbyServer);
        _system.Register<ConnectToServer>(ScenarioState.ConnectLobbyServer);
        _system.Register<EstablishHandShake>(ScenarioState.EstablishLobbyHandShake);
        _system.Register<AuthorizePlayer>(ScenarioState.AuthrorizedOnLobbyServer);
        _system.Register<LobbyServerVisiting>(ScenarioState.LobbyServerVisiting);
        _system.Register<DisconnectFromServer>(ScenarioState.DisconnectFromLobbyServer);
        _system.Register<ConnectToServer>(ScenarioState.ConnectBattleServer);
        _system.Register<EstablishHandShake>(ScenarioState.EstablishBattleHandShake);
        _system.Register<AuthorizePlayer>(ScenarioState.AuthrorizedOnBattleServer);
        _system.Register<JoinRoomOnGameServer>(ScenarioState.JoinRoomOnBattleServer);
        _system.Register<BattleServerVisiting>(ScenarioState.GameServerVisiting);

        _system.OnComplete += _ => CallbackManager.Instance.OnScenarioChainStoped();
        _system.OnFail += () => CallbackManager.Instance.OnScenarioChainFailed();
    }

    public ScenarioState CurrentState => (ScenarioState)_system.CurrentState;

    /// <summary>Replaces a running chain. Returns false when the settings lack what their instruction needs.</summary>
    public bool Start(CloudSettings settings)
    {
        switch (settings.Instruction)
        {
            case ScenarioInstruction.ConnectMasterServer:
                _system.Start(CreateMasterArgument(settings));
                return true;

            case ScenarioInstruction.ChooseLobbyServer:
                _system.Start(CreateMasterArgument(settings), stopAfterState: ScenarioState.ChooseLobbyServer);
                return true;

            case ScenarioInstruction.ConnectLobbyServer when settings.CurrentLobbyServer is { } lobbyServer:
                _system.Start(ScenarioState.ConnectLobbyServer, new ConnectServerArgument(lobbyServer));
                return true;

            case ScenarioInstruction.ConnectLobbyServer:
                Log.Error($"Can not start {settings.Instruction} instruction case lobby servers list is null");
                return false;

            case ScenarioInstruction.ConnectGameServer when settings.CustomGameRoomPassport is { } passport:
                GameServerManager.Instance.OnRoomPassportReceived(passport);
                _system.Start(ScenarioState.ConnectBattleServer, new ConnectServerArgument(settings.CustomGameServer));
                return true;

            case ScenarioInstruction.ConnectGameServer:
                Log.Error($"Can not start {settings.Instruction} instruction case room passport is null");
                return false;

            default:
                throw new ArgumentOutOfRangeException(nameof(settings), settings.Instruction, "Unknown scenario instruction.");
        }
    }

    public void Stop(int disconnectCode)
    {
        _system.Stop();
        NetworkEngine.Instance.Disconnect(disconnectCode);
        CallbackManager.Instance.OnScenarioChainStoped();
    }

    private static MasterServerArgument CreateMasterArgument(CloudSettings settings) =>
        new(settings.ApplicationIdentifier, settings.ServerName, settings.ClientVersion, settings.UserData);
}
