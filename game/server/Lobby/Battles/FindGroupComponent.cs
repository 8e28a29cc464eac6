using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Matchmaking.Queues;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Social;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Turns a client's request to play into battle records, and queues them for matchmaking.</summary>
public sealed class FindGroupComponent(IMatchMaking matchMaking) : IContextComponent
{
    private BaseContext _context = null!;
    private IUserStatusComponent _status = null!;

    public void Init(BaseContext context)
    {
        _context = context;
        _status = context.GetComponent<IUserStatusComponent>()!;
    }

    [RequestHandler(LobbyRequestCode.FindAloneGroup, IsRateLimited = true)]
    public INetworkResponse OnFindAloneGroup(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        var find = (FindAloneGroupRequest)request;
        var choice = BattleChoice.Of(find);
        Log.Info($"group :: find group request received for user id = {profile.UserId}; mode = {choice.GameMode}; map = {choice.Map}; "
            + $"team mode = {choice.TeamMode}; vehicle = {choice.Vehicle};");
        if (GetOpponent(profile, choice) is not { } opponent || !BattleOffer.IsUnlocked(opponent) || !MaySearch(profile))
        {
            Log.Info($"group :: get opponent for user id = {profile.UserId} failed");
            return request.CreateSuccessResponse<FindAloneGroupResponse>(false);
        }

        Log.Info($"group :: get opponent for user id = {profile.UserId} completed, trophies = {opponent.TotalTrophies}");
        opponent.IsForceSingle = find.IsForceSingle.ValueOrDefault;
        matchMaking.JoinCommonQueue(peer, opponent);
        OnQueued(profile);
        return request.CreateSuccessResponse<FindAloneGroupResponse>(true);
    }

    /// <summary>
    /// Queues a party. Of the client's list only the user ids, their vehicles and skins, and the sender's choice of battle are used.
    /// </summary>
    [RequestHandler(LobbyRequestCode.FindPartyGroup, IsRateLimited = true)]
    public INetworkResponse OnFindPartyGroup(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        var claims = ((FindPartyGroupRequest)request).Opponents.Params.Values<BattleOpponent>();
        var ownClaim = claims.Find(claim => claim.UserId == profile.UserId);
        if (ownClaim == null)
            Log.Error("matchmaking :: can not instantiate remote match waiter case opponents are null or empty");
        else if (GetOpponent(profile, BattleChoice.Of(ownClaim)) is { } own && MaySearch(profile))
            AskForPartyBattle(peer, profile, own, claims);
        return request.CreateResponse<FindPartyGroupResponse>();
    }

    [RequestHandler(LobbyRequestCode.GetBattleOpponent, IsRateLimited = true)]
    public INetworkResponse? OnGetBattleOpponent(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        var get = (GetBattleOpponentRequest)request;
        var held = new HeldResponse<GetBattleOpponentResponse>(request, peer);
        if (GetOpponent(profile, BattleChoice.Of(get)) is not { } opponent)
            return held.Response;

        opponent.PartyRole = (PartyRole)get.PartyRole.Value;
        opponent.PartyToken = get.PartyToken.Value;
        held.Response.Opponent.Value = opponent;

        // The leader's lobby server rebuilds this record from the stored profile.
        profile.StoreOrDisconnect(onSaved: held.Release);
        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => matchMaking.QuitQueue(peer);

    private static bool MaySearch(Profile profile)
    {
        var isAllowed = profile.SearchLimit.TryTake();
        if (!isAllowed)
            Log.Info($"group :: user id = {profile.UserId} has searched on this connection a moment ago");
        return isAllowed;
    }

    private BattleOpponent? GetOpponent(Profile profile, BattleChoice choice)
    {
        if (BattleOffer.FindFault(profile, choice) is { } fault)
        {
            Log.Error("group :: OnFindGroupRequest Fail: " + fault);
            return null;
        }

        var opponent = BattleOpponentFactory.CreateOpponent(profile.Save, profile.UserCategory, choice);
        opponent.LobbyServerChannel = _context.PrivateChannel.Name;
        return opponent;
    }

    private void AskForPartyBattle(IClientPeer peer, Profile profile, BattleOpponent own, List<BattleOpponent> claims)
    {
        OnQueued(profile); // first: the leader's lobby server reads from the presence that this member agrees
        new PartyRoster(_context, own, claims, party =>
        {
            if (peer.IsIn(_context))
                matchMaking.JoinPartyQueue(peer, party);
        }).Build();
    }

    private void OnQueued(Profile profile)
    {
        profile.ProcessedToBattle = true;
        _status.Register(profile.Actor, OnlineStatus.MatchMaking);
    }
}
