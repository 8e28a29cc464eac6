using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network.Client.Ping;

namespace Vek.Cloud.Client.Connection;

/// <summary>Pings the candidate lobby servers one after another and picks the fastest; on a tie, the first.</summary>
internal sealed class ChooseLobbyServer : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        Callbacks.OnStartChooseBestServer();
        if (HasEnded || RequireArgument<ChooseLobbyArgument>(argument) is not { } choice)
            yield break;

        if (choice.Servers is null or [])
        {
            ProcessFail("Servers array null or empty");
            yield break;
        }

        if (choice.Servers is [var only])
        {
            Choose(only, "n/a case single choice");
            yield break;
        }

        PingServerTask? best = null;
        foreach (var server in choice.Servers)
        {
            var ping = new PingServerTask(server, choice.Iterations);
            var wait = new YieldWaitForTask<PingServerTask>(ping);
            yield return wait;

            if (wait.IsTaskCompleted && (best == null || ping.PingResult < best.PingResult))
                best = ping;
        }

        if (best != null)
        {
            Choose(best.Config, $"= {best.PingResult} ms.");
            yield break;
        }

        CloudEngine.Instance.LastErrorType = ConnectionErrorType.ConnectionFailed;
        ProcessFail("ChooseLobbyServer episode failed");
    }

    private void Choose(IConnectionConfig server, string pingText)
    {
        Log.Info($"episode :: ChooseLobbyServer completed, best server = {server} ping {pingText}");

        // Completion comes first: a listener starts the next chain from this callback.
        ProcessComplete(new ConnectServerArgument(server));
        Callbacks.OnFinishChooseBestServer(server);
    }
}
