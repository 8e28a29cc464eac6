using System.Collections;
using Vek.Core.Cleaning;
using Vek.Core.Json;
using Vek.Core.Scenarios;
using Vek.Network;

namespace Vek.Cloud.Client.Connection;

/// <summary>Checks that the server at the other end of the connection answers.</summary>
internal sealed class EstablishHandShake : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (!RequireConnection())
            yield break;

        var engine = Engine;
        engine.OnHandShakeOperationReceived += OnHandShake;
        Keep(new Cleaner(() => engine.OnHandShakeOperationReceived -= OnHandShake));
        FailOnDisconnect();
        engine.Send(new HandShakeOperation());

        yield return ResponseTimeout();
        ProcessFail("HandShake opertion timeouted " + engine.ConnectionConfig.ToJsonString(writeTypes: true));
    }

    private void OnHandShake(HandShakeOperation operation) => ProcessComplete(null);
}
