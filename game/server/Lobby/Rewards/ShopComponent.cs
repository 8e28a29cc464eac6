/*
 * Answers a purchase request with null without reading it, so no profile changes, and the
 * component needs neither state nor its context.
 */
using Grimtread.Model.Messages;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Rewards;

/// <summary>Accepts and ignores purchase requests: the shop sells nothing.</summary>
public sealed class ShopComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.MakeShopPurchase)]
    public INetworkResponse? OnMakeShopPurchaseRequest(INetworkRequest request, IClientPeer peer) => null;
}
