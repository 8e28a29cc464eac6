/*
 * Runs a LetsEncryptTask as a coroutine and then tells the callbacks which server's connection is
 * now encrypted. Without a connection the run ends before the task is created.
 */
using System.Collections;
using Vek.Cloud.Client.Connection;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Network.Unplaced;

namespace Vek.Cloud.Unplaced;

/// <summary>Exchanges a session key with the connected server. <see cref="CloudScenario"/> does not register it.</summary>
internal sealed class EstablishEncryption : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (!RequireConnection())
            yield break;

        var exchange = new YieldWaitForTask<LetsEncryptTask>(new LetsEncryptTask());
        yield return exchange;

        // The coroutine can resume without a completed task, so this check keeps the encryption
        // callbacks from being raised after a failed exchange.
        if (!exchange.IsTaskCompleted)
        {
            ProcessFail("Establish encryption task failed");
            yield break;
        }

        // The lobby is tested first, so only its callback is raised if both managers report a
        // connection.
        if (LobbyServerManager.Instance.ConnectedToLobbyServer)
            Callbacks.OnLobbyServerEncryptionEstablished();
        else if (GameServerManager.Instance.IsConnected)
            Callbacks.OnGameServerEncryptionEstablished();
        else
            Log.Error("state must represent game or lobby server on encryption phase");

        ProcessComplete(null);
    }
}
