/*
 * Tells a client whether the passport it kept still leads to a battle that lists it as an
 * opponent. The handler returns no response of its own: it parks one in a HeldResponse, and the
 * storage component's callback fills and releases it once the configuration lookup ends.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Responds to a returning client whether its passport still leads to a running battle.</summary>
public sealed class RejoinBattleComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.RejoinBattle, IsRateLimited = true)]
    public INetworkResponse? OnRejoinBattleRequest(INetworkRequest request, IClientPeer peer)
    {
        var userId = peer.RequireProfile().UserId;
        var passport = ((RejoinBattleRequest)request).DirectPassport.Value;
        var held = new HeldResponse<RejoinBattleResponse>(request, peer);
        _context.GetComponent<IBattleConfigurationStorageComponent>()!.Load(passport.Token, configuration =>
        {
            // A missing configuration, a missing opponent list and a list without this user each
            // yield false, so the client then gets neither configuration nor passport.
            var isPlayer = configuration?.BattleOpponents?.Exists(opponent => opponent.UserId == userId) == true;
            held.Response.PassportFound.Value = isPlayer;
            if (isPlayer)
            {
                held.Response.BattleConfiguration.Value = configuration!;
                held.Response.RoomPassport.Value = passport;
            }

            held.Release();
        });
        return null;
    }
}
