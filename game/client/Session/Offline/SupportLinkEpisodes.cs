using Grimtread.Model.Messages;
using System.Collections;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages;
using Vek.Core.Json;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Offline;

internal sealed record NetworkEngineArgument(BaseNetworkEngine NetworkEngine) : IArgument;

/// <summary>
/// A step that runs while a solo battle is connected to a real battle server (the support link). It fails when the link drops.
/// </summary>
internal abstract class SupportLinkEpisode : SessionEpisode
{
    protected const long ResponseTimeoutMs = 5_000;

    protected sealed override IEnumerator Run(IArgument? argument)
    {
        if (argument is not NetworkEngineArgument { NetworkEngine: var engine } link)
        {
            Fail("Wrong arg");
            yield break;
        }

        if (!engine.IsConnected())
        {
            Fail("No connection to the remote server");
            yield break;
        }

        engine.OnSetStatus += OnSetStatus;
        OnEnd(() => engine.OnSetStatus -= OnSetStatus);
        foreach (var wait in RunConnected(link))
            yield return wait;
    }

    protected abstract IEnumerable<IYieldInstruction> RunConnected(NetworkEngineArgument link);

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Disconnected && code != DisconnectCode.ClientOnExit)
            Fail("Communication with the server was gone");
    }
}

internal sealed class EstablishHandShakeEpisode : SupportLinkEpisode
{
    protected override IEnumerable<IYieldInstruction> RunConnected(NetworkEngineArgument link)
    {
        var engine = link.NetworkEngine;
        engine.OnHandShakeOperationReceived += OnHandShake;
        OnEnd(() => engine.OnHandShakeOperationReceived -= OnHandShake);
        engine.Send(new HandShakeOperation());
        yield return new YieldWaitForResponseTimeout(ResponseTimeoutMs);

        Fail("HandShake operation timeouted " + engine.ConnectionConfig.ToJsonString(writeTypes: true));

        void OnHandShake(HandShakeOperation operation) => Complete(link);
    }
}

internal sealed class AuthorizePlayerEpisode : SupportLinkEpisode
{
    protected override IEnumerable<IYieldInstruction> RunConnected(NetworkEngineArgument link)
    {
        Keep(new NetworkEventObserver<AuthEvent>(OnAuthEvent, link.NetworkEngine));
        var request = NetworkPool.GetOperation<AuthRequest>();
        request.UserName.Value = Hero.Instance.PlayerName;
        request.UserId.Value = Hero.Instance.PlayerCustomIdentifier;
        request.SessionId.Value = Hero.SessionId;
        new SendRequestTask(request, link.NetworkEngine).Launch();
        yield return new YieldWaitForResponseTimeout(ResponseTimeoutMs);

        Fail("Authorization request timeouted");

        void OnAuthEvent(AuthEvent e)
        {
            if (e.Error.IsInitialized && e.Error.Value is { IsExist: true } error)
                Fail("Authorization failed case error " + error);
            else
                Complete(link);
        }
    }
}

/// <summary>Keeps traffic on the support link, so that the battle server does not drop it as idle.</summary>
internal sealed class BattleServerVisitingEpisode : SupportLinkEpisode
{
    private const long RefreshPeriodMs = 800;

    protected override IEnumerable<IYieldInstruction> RunConnected(NetworkEngineArgument link)
    {
        while (!HasEnded)
        {
            new SendRequestTask(NetworkPool.GetOperation<RefreshStatusRequest>(), link.NetworkEngine).Launch();
            yield return new YieldWaitForMilliseconds(RefreshPeriodMs);
        }
    }
}
