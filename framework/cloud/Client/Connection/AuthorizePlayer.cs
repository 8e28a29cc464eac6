using System.Collections;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages;
using Vek.Core.Scenarios;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.Connection;

/// <summary>Authenticates the hero on the connected lobby or battle server.</summary>
internal sealed class AuthorizePlayer : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (!RequireConnection())
            yield break;

        Observe<AuthEvent>(OnAuthEvent);
        FailOnDisconnect();

        var request = NetworkPool.GetOperation<AuthRequest>();
        request.UserName.Value = Hero.Instance.PlayerName;
        request.UserId.Value = Hero.Instance.PlayerCustomIdentifier;
        request.SessionId.Value = Hero.SessionId;
        new SendRequestTask(request).Launch();

        yield return ResponseTimeout();
        ProcessFail("Authorization request timeouted");
    }

    private void OnAuthEvent(AuthEvent e)
    {
        if (e.Error.Value is { IsExist: true } error)
        {
            ProcessFail("Authorization failed case error " + error);
        }
        else if (GameServerManager.Instance.IsConnected)
        {
            GameServerManager.Instance.OnAuthorized(e.PlayerId.Value);
            ProcessComplete(null);
        }
        else if (LobbyServerManager.Instance.ConnectedToLobbyServer)
        {
            LobbyServerManager.Instance.OnAuthorized(e.PlayerId.Value);
            ProcessComplete(null);
        }
        else
        {
            ProcessFail("Authorization failed case cannot define destination server");
        }
    }
}
