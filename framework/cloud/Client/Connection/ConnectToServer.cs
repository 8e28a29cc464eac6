using System.Collections;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;

namespace Vek.Cloud.Client.Connection;

/// <summary>Opens the connection to a lobby or a battle server. It has no time-out of its own: the transport reports the result.</summary>
internal sealed class ConnectToServer : ConnectionEpisode
{
    private const long InProcessServerDelayMs = 100;

    private bool _hasResult;

    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (state == ScenarioState.ConnectBattleServer)
            Callbacks.OnGameServerConnecting();
        else if (state == ScenarioState.ConnectLobbyServer)
            Callbacks.OnLobbyServerConnecting();
        else
            Log.Error("state must represent game or lobby server on connection phase");

        if (HasEnded || RequireArgument<ConnectServerArgument>(argument) is not { Config: var config })
            yield break;

        CloudEngine.Instance.LastErrorType = ConnectionErrorType.ConnectionFailed;
        if (config == null || string.IsNullOrEmpty(config.Host) || config.Port < 1)
        {
            ProcessFail("Connection config null or not valid, config = " + config);
            yield break;
        }

        if (Engine.IsConnected())
        {
            ProcessFail("Allready connected to some server");
            yield break;
        }

        if (config.Protocol == ConnectionProtocol.Offline)
            yield return new YieldWaitForMilliseconds(InProcessServerDelayMs);

        if (!Engine.Connect(config, OnServerConnectionResult))
        {
            ProcessFail("Connection not started");
            yield break;
        }

        while (!_hasResult)
            yield return new YieldWaitForMilliseconds(PollIntervalMs);

        // The engine is asked, not the result: a connection that has dropped since must not mark a session as connected.
        if (Engine.IsConnected())
        {
            OnConnected(state);
            yield break;
        }

        CloudEngine.Instance.LastErrorType = ConnectionErrorType.ConnectionFailed;
        ProcessFail("Could not connect to the remote server");
    }

    private void OnServerConnectionResult(bool result)
    {
        Log.Info("connect scenario :: on server connection result = " + result);
        _hasResult = true;
    }

    private void OnConnected(ScenarioState state)
    {
        if (state == ScenarioState.ConnectBattleServer)
        {
            Callbacks.OnGameServerConnected();
            if (Engine.IsConnected())
                GameServerManager.Instance.OnConnected();
        }
        else if (state == ScenarioState.ConnectLobbyServer)
        {
            Callbacks.OnLobbyServerConnected();
            if (Engine.IsConnected())
                LobbyServerManager.Instance.OnConnected();
        }
        else
        {
            Log.Error("state must represent game or lobby server on connected phase");
        }

        ProcessComplete(null);
    }
}
