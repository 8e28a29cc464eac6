using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Engine.Device;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Offline;

internal sealed record ConnectToBattleServerArgument(IConnectionConfig? Config, BaseNetworkEngine NetworkEngine) : IArgument;

/// <summary>
/// Opens the support link: the connection to a real battle server that stores a solo battle's result. It has no timeout of its own, because
/// the transport reports the outcome.
/// </summary>
internal sealed class ConnectToBattleServerEpisode : SessionEpisode
{
    private const long PollIntervalMs = 100;

    private bool? _isConnected;

    protected override IEnumerator Run(IArgument? argument)
    {
        if (argument is not ConnectToBattleServerArgument target)
        {
            Fail("Wrong argument type");
            yield break;
        }

        if (BeginConnecting(target) is { } refusal)
        {
            Fail(refusal);
            yield break;
        }

        while (_isConnected == null)
            yield return new YieldWaitForMilliseconds(PollIntervalMs);

        if (_isConnected.Value)
            Complete(new NetworkEngineArgument(target.NetworkEngine));
        else
            Fail("Could not connect to the remote server");
    }

    /// <summary>Returns why the attempt did not start, or null.</summary>
    private string? BeginConnecting(ConnectToBattleServerArgument argument)
    {
        var (config, engine) = argument;
        if (config == null || string.IsNullOrEmpty(config.Host) || config.Port < 1)
            return "Connection config null or not valid, config = " + config;

        if (DeviceInfo.Reachability == Reachability.None)
            return "no internet";

        if (engine.IsConnected())
            return "Already connected to some server";

        return engine.Connect(config, OnServerConnectionResult) ? null : "Connection not started";
    }

    private void OnServerConnectionResult(bool result)
    {
        Log.Info("connect scenario :: on server connection result = " + result);
        _isConnected = result;
    }
}
