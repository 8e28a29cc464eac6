/*
 * Builds the public figures of any player by user id. The requester's own come from the profile in
 * memory and are returned at once; another player's are loaded through ProfileManager, and the
 * held response is released in the callback. Both paths use the same fill method, so they report
 * the same fields.
 */
using Grimtread.Model.Accounts;
using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>Answers requests for a player's public statistics.</summary>
public sealed class PlayerInfoComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.PlayerInfo, IsRateLimited = true)]
    public INetworkResponse? OnPlayerInfoRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetProfile() is not { } profile)
        {
            Log.Error($"OnPlayerInfoRequest actor.GetProfile() is null; peer = {peer.PeerId}; actor = {peer.GetActor()?.PlayerId}");
            // Without a profile the handler creates no held response, so this null means that it
            // sends no answer, unlike the null at the end.
            return null;
        }

        var userId = ((PlayerInfoRequest)request).UserId.Value;
        var held = new HeldResponse<PlayerInfoResponse>(request, peer);
        // Avoids a load and reads the save that the session is using, so the figures include its
        // latest changes.
        if (userId == profile.UserId)
        {
            FillPlayerInfoResponse(held.Response, profile.Actor.UserName, profile.Save.Model);
            return held.Response;
        }

        // With autoCreate false, looking up an unknown id does not ask for a new profile. The load
        // flag is ignored because a null save covers failure too: the answer then has a null name
        // and zero figures.
        ProfileManager.LoadProfile(_context, new UserIdentity(userId), autoCreate: false, (_, save) =>
        {
            FillPlayerInfoResponse(held.Response, save?.UserIdentity.UserName, save?.Model);
            held.Release();
        });
        return null;
    }

    /// <summary>Fills the response from the player's saved model. Without a model, every figure is 0.</summary>
    private static void FillPlayerInfoResponse(PlayerInfoResponse response, string? name, SaveModel? saveModel)
    {
        var vehicles = saveModel?.SlotsData.Vehicles ?? [];
        var statistics = saveModel?.StatisticsData ?? new SaveModel.Statistics();
        response.Name.Value = name;
        // Sums over all slots, whatever their level, while the vehicle count takes only levels
        // above 0. Slots with levels 0, 1 and 3 and trophies 0, 120 and 80 give 200 trophies and 2
        // vehicles.
        response.CurrentTotalTrophies.Value = vehicles.Sum(slot => slot.Trophies);
        response.TotalVehicles.Value = vehicles.Count(slot => slot.Level > 0);
        response.MaxTotalTrophies.Value = statistics.MaxTrophies;
        response.TotalWins.Value = statistics.TotalWins;
        response.TotalWinsTeamMode.Value = statistics.TotalTeamModeWins;
        response.TotalPlayedTeamMode.Value = statistics.TotalTeamModeBattles;
        response.TotalKills.Value = statistics.Kills;
        response.TotalDeaths.Value = statistics.Deaths;
        response.TotalAssists.Value = statistics.Assists;
        response.TotalBestPlayer.Value = statistics.TotalBestPlayer;
    }
}
