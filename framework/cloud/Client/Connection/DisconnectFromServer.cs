using System.Collections;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Network;

namespace Vek.Cloud.Client.Connection;

/// <summary>The episode that disconnects from the lobby server and passes its argument on to the next episode.</summary>
internal sealed class DisconnectFromServer : ConnectionEpisode
{
    private const long PauseMs = 500;

    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        Engine.Disconnect(DisconnectCode.ClientLeaveServer);
        yield return new YieldWaitForMilliseconds(PauseMs);
        ProcessComplete(argument);
    }
}
