using System.Collections;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Master;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network.Web;

namespace Vek.Cloud.Client.Connection;

/// <summary>
/// Asks the master server for lobby servers. While it is unreachable or its list is empty, the request is repeated until the timeout: the
/// servers may have been started together with the client.
/// </summary>
internal sealed class ConnectToMasterServer : ConnectionEpisode
{
    private const long RetryDelayMs = 150;

    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        Log.Info("episode :: ConnectToMasterServer starter");
        Callbacks.OnMasterServerConnecting();
        if (HasEnded || RequireArgument<MasterServerArgument>(argument) is not { } settings)
            yield break;

        var timeout = new YieldWaitForMilliseconds(ResponseTimeoutMs);
        WebRequest<MasterServerResponse>.Response? reply = null;
        do
        {
            var request = new WebRequest<MasterServerResponse>(
                CloudConfig.MasterServer.Gate, new MasterServerRequest(settings), silence: reply != null);
            var wait = new YieldWaitForWebRequest<MasterServerResponse>(request);
            while (!wait.IsFinished && !timeout.IsFinished)
                yield return null;

            // When the time-out cuts a retry short, the previous reply is the better explanation.
            if (wait.IsFinished || reply == null)
                reply = wait.Response;
            if (HasCandidates(reply.Data))
                break;

            yield return new YieldWaitForMilliseconds(timeout.IsFinished ? 0 : RetryDelayMs);
        }
        while (!timeout.IsFinished);

        Finish(reply);
    }

    private static bool HasCandidates(MasterServerResponse? data) =>
        data?.LobbyServer is { } listed && listed.Count + LobbyServerManager.Instance.CustomLobbyServers.Count > 0;

    private void Finish(WebRequest<MasterServerResponse>.Response reply)
    {
        if (!reply.Result)
        {
            Fail(ConnectionErrorType.MasterFailed, "result == false, error = " + reply.Error);
            return;
        }

        if (reply.Data?.LobbyServer is not { } listed)
        {
            Fail(ConnectionErrorType.MasterNoServers, "lobby server array == null");
            return;
        }

        Log.Info("master :: servers count = " + listed.Count);
        foreach (var server in listed)
            Log.Info("master :: server = " + server);

        IConnectionConfig[] candidates =
        [
            .. LobbyServerManager.Instance.CustomLobbyServers,
            .. listed.Select(server => new ConnectionConfig(server.Ip, server.Port, server.Protocol)),
        ];
        if (candidates.Length == 0)
        {
            Fail(ConnectionErrorType.MasterNoServers, "lobby server array size == 0");
            return;
        }

        Callbacks.OnMasterServerConnected(candidates);
        ProcessComplete(new ChooseLobbyArgument(candidates));
    }

    private void Fail(ConnectionErrorType errorType, string reason)
    {
        CloudEngine.Instance.LastErrorType = errorType;
        ProcessFail("ConnectToMasterServer, failed with " + reason);
    }
}
