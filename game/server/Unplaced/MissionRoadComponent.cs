using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Unplaced;

/// <summary>Refuses claims on the mission road, which has no rewards. Lobby servers don't include it.</summary>
public sealed class MissionRoadComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.AcquireMissionRoadReward)]
    public INetworkResponse OnAcquireMissionRoadRewardRequest(INetworkRequest request, IClientPeer peer) =>
        request.CreateSuccessResponse<AcquireMissionRoadRewardResponse>(false);
}
