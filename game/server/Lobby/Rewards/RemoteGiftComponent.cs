/*
 * Serves one request in two modes: without tokens it lists the waiting gifts, and with a token it
 * claims the gifts that carry it. The handler holds its response, lets GiftStorageProvider load
 * the gifts, and fills and releases the response in the callback. Claim marks the tokens as used,
 * grants the items and stores the profile.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Rewards;

/// <summary>Lists the gifts that wait for a player, and grants the ones whose tokens a request names.</summary>
public sealed class RemoteGiftComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.RemoteGift, IsRateLimited = true)]
    public INetworkResponse? OnRemoteGiftRequest(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        var ask = (RemoteGiftRequest)request;
        var (privateToken, globalToken) = (ask.PrivateGiftToken.ValueOrDefault, ask.PublicGiftToken.ValueOrDefault);
        Log.Info($"gifts :: user id = {profile.UserId} requested remote gifts, private gift token = {Secret.Mask(privateToken)}; "
            + $"global gift token = {Secret.Mask(globalToken)}");

        var held = new HeldResponse<RemoteGiftResponse>(request, peer);
        GiftStorageProvider.Load(_context, profile, gifts =>
        {
            // While the backend was asked, the peer may have left this context or received another
            // profile, and a claim must not change a profile that the peer no longer uses.
            if (gifts == null || !peer.IsIn(_context) || peer.GetProfile() != profile)
            {
                Log.Info($"gifts :: for user id = {profile.UserId} document gift request failed");
                return;
            }

            Log.Info($"gifts :: user id = {profile.UserId} remote gifts loaded, count = {gifts.Count}");
            var isClaim = privateToken.Length > 0 || globalToken.Length > 0;
            foreach (var gift in isClaim ? Claim(profile, gifts, privateToken, globalToken) : gifts)
                (gift.Type == GiftType.Global ? held.Response.GlobalGifts : held.Response.PrivateGifts).Add(new GiftParam { Value = gift });
            held.Release();
        });
        return null;
    }

    private static List<Gift> Claim(Profile profile, List<Gift> gifts, string privateToken, string globalToken)
    {
        // Each gift is compared with the token of its own type, so a private token can't claim a
        // global gift. The length test keeps a gift without a token from matching a token that the
        // request left out.
        var named = gifts.FindAll(gift =>
            gift.GiftToken.Length > 0 && gift.GiftToken == (gift.Type == GiftType.Global ? globalToken : privateToken));
        foreach (var gift in named)
        {
            // GiftStorageProvider.Load leaves out gifts whose tokens are listed here, so this
            // entry is what prevents a second claim.
            profile.Save.Model.GlobalGiftsData.TokensOf(gift.Type).Add(gift.GiftToken);
            gift.Reward = new Reward(gift.Box ?? new Box());
            profile.GameInventory.AddItems(gift.Reward.Rewards, profile.UserCategory);
        }

        // The backend may drop a private gift only after the save, or a failed save would lose it.
        // One store also covers a global gift claimed in the same request.
        if (named.Exists(gift => gift.Type == GiftType.Private))
            profile.StoreOrDisconnect(onSaved: () => GiftStorageProvider.RemovePrivateGift(profile.UserId, privateToken));
        else if (named.Count > 0)
            profile.StoreOrDisconnect();
        return named;
    }
}
