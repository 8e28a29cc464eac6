using Grimtread.Model.Accounts;
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// Rebuilds the battle records of a party from the party service and the members' stored profiles, on the context's fiber. Users who are
/// not in the sender's party are dropped, and so are members whom the leader would take along although they haven't asked for a battle
/// themselves. There is no callback when the sender is in no party, or leads one into a mode that is locked.
/// </summary>
/// <param name="own">The sender's record, already checked.</param>
/// <param name="claims">The records as the sender's client sent them.</param>
internal sealed class PartyRoster(
    BaseContext context, BattleOpponent own, List<BattleOpponent> claims, Action<List<BattleOpponent>> callback)
{
    private readonly List<BattleOpponent> _members = [own];
    private Party _party = null!;
    private int _loading;

    private bool IsLeader => own.UserId == _party.LeaderUserId;

    public void Build()
    {
        var request = new Service.GetPartyRequest { UserId = { Value = own.UserId }, RemoveIfAlone = { Value = false } };
        context.SendServiceRequest<Service.GetPartyResponse>(request, OnParty);
    }

    private void OnParty(Service.GetPartyResponse? response)
    {
        if (response is not { Party.IsInitialized: true })
        {
            Log.Error($"group :: user id = {own.UserId} asked for a party battle, but the party service names no party");
            return;
        }

        _party = response.Party.Value;
        if (IsLeader && !BattleOffer.IsUnlocked(own))
        {
            Log.Error($"group :: user id = {own.UserId} has not unlocked {own.GameMode}");
            return;
        }

        var others = claims.DistinctBy(claim => claim.UserId)
            .Where(claim => claim.UserId != own.UserId && _party.IsUserExist(claim.UserId))
            .ToList();
        _loading = others.Count + 1;
        foreach (var claim in others)
            ProfileManager.LoadProfile(context, new UserIdentity(claim.UserId), autoCreate: false, (_, save) => OnProfile(claim, save));
        OnLoaded();
    }

    private void OnProfile(BattleOpponent claim, SaveItem? save)
    {
        context.SendServiceRequest<GetUserStatusResponse>(new GetUserStatusRequest { UserId = { Value = claim.UserId } }, status =>
        {
            var presence = status?.UserStatus.Value;
            if (save != null && presence != null && (!IsLeader || IsSearching(presence)) && Rebuild(claim, save) is { } member)
            {
                member.LobbyServerChannel = presence.ChannelName;
                _members.Add(member);
            }

            OnLoaded();
        });
    }

    private static bool IsSearching(UserStatus presence) => presence.OnlineStatus == OnlineStatus.MatchMaking && presence.IsOnline();

    /// <summary>
    /// Rebuilds a member's record from the saved profile. A vehicle that they don't own is replaced by the first that they do.
    /// </summary>
    private BattleOpponent? Rebuild(BattleOpponent claim, SaveItem save)
    {
        var vehicles = save.Model.SlotsData.Vehicles;
        if ((vehicles.Find(slot => slot.VehicleConfigId == claim.VehicleIdentifier) ?? vehicles.FirstOrDefault()) is not { } vehicle)
            return null;
        var choice = BattleChoice.Of(own) with { Vehicle = vehicle.VehicleConfigId, SkinId = claim.VehicleSkinId };
        var category = Enum.IsDefined(claim.UserCategory) ? claim.UserCategory : UserCategory.A;
        return BattleOpponentFactory.CreateOpponent(save, category, choice);
    }

    private void OnLoaded()
    {
        if (--_loading > 0)
            return;

        foreach (var member in _members)
        {
            member.PartyToken = _party.PartyId;
            member.PartyRole = member.UserId == _party.LeaderUserId ? PartyRole.Leader : PartyRole.Member;
        }

        callback([.. _members.OrderBy(member => _party.Members.IndexOf(member.UserId))]);
    }
}
