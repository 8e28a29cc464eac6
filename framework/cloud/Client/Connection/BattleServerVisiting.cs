using System.Collections;
using Vek.Core.Scenarios;

namespace Vek.Cloud.Client.Connection;

/// <summary>
/// The episode that keeps the connection chain alive on the battle server. It never completes: it fails when the connection drops, or is
/// stopped.
/// </summary>
internal sealed class BattleServerVisiting : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (RequireConnection())
            FailOnDisconnect();

        yield break;
    }
}
