using Grimtread.Model.Messages;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Leagues;

/// <summary>Accepts and ignores claims of league rewards: leagues have no rewards.</summary>
public sealed class LeagueComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.ClaimLeagueReward)]
    public INetworkResponse? OnClaimLeagueRewardRequest(INetworkRequest request, IClientPeer peer) => null;
}
