using Grimtread.Model.Championships;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Inventories;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Unplaced;

/// <summary>
/// Ends and ranks a player's championship against bots. Nothing starts a championship, so lobby servers don't include this.
/// </summary>
public sealed class ChampionshipComponent : IContextComponent
{
    private BaseContext _context = null!;

    /// <summary>The start of the current period, counted from the last midnight.</summary>
    public static long GetChampionshipStartTimestamp()
    {
        var period = GameConfigStorage.ConfigModel.Championship.StartPeriod;
        var midnight = TimeInfo.GlobalLastMidnightTimestamp;
        return midnight + Math.Max(0, TimeInfo.GlobalTimestamp - midnight - 1) / period * period;
    }

    /// <summary>Sorts the participants and gives each a place. Those with a score also get their status.</summary>
    public static void RefreshParticipants(ChampionshipModel championship)
    {
        championship.Participants.Sort((a, b) => b.CurrentScore.CompareTo(a.CurrentScore));
        foreach (var (index, participant) in championship.Participants.Index())
        {
            participant.Place = (byte)(index + 1);
            if (participant.CurrentScore > 0)
                participant.CurrentStatus = StatusAt(index - championship.ChampionPlacesAmount, championship.WinnerPlacesAmount);
        }

        championship.MakeChangeParticipants();
    }

    /// <summary>Sets the player's championship score to their regular tokens.</summary>
    public static void RefreshHeroProgress(Profile profile)
    {
        if (FindHero(profile) is { } hero)
            hero.CurrentScore = profile.GameInventory.Currency.SecondaryToken.Value;
        else
            Log.Error("championship :: cannot find participant for hero");
    }

    public void Init(BaseContext context) => _context = context;

    [UpdateHandler(20_000)]
    public void Update() => _context.ForEachPeer(peer =>
    {
        if (peer.GetProfile()?.GameInventory.Championship is { IsFinished: false } running
            && running.FinishTimestamp < TimeInfo.GlobalTimestamp)
            running.IsFinished = true;
    });

    [NameChangedHandler]
    public void OnNameChanged(IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        if (!profile.GameInventory.Championship.IsAvailable || FindHero(profile) is not { } hero)
            return;
        hero.Name = profile.Actor.UserName;
        profile.GameInventory.Championship.MakeChangeParticipants();
    }

    [RequestHandler(LobbyRequestCode.CompleteChampionship)]
    public INetworkResponse OnCompleteChampionshipRequest(INetworkRequest request, IClientPeer peer)
    {
        var inventory = peer.RequireProfile().GameInventory;
        if (!inventory.Championship.IsFinished)
        {
            Log.Error("championship :: cannot compete championship because its not finished");
            return request.CreateSuccessResponse<CompleteChampionshipResponse>(false);
        }

        inventory.ResetRegularTokens();
        new ChampionshipProgress(inventory.Championship).Advance();
        RefreshParticipants(inventory.Championship);
        return request.CreateSuccessResponse<CompleteChampionshipResponse>(true);
    }

    [RequestHandler(LobbyRequestCode.AcquireIntermediateChampionshipReward)]
    public INetworkResponse OnAcquireChampionshipRewardRequest(INetworkRequest request, IClientPeer peer) =>
        request.CreateSuccessResponse<AcquireIntermediateChampionshipRewardResponse>(false);

    private static Participant? FindHero(Profile profile) =>
        profile.GameInventory.Championship.Participants.Find(participant => participant.UserId == profile.UserId);

    private static Participant.Status StatusAt(int indexBehindChampions, int winnerPlaces) =>
        indexBehindChampions < 0 ? Participant.Status.Champion
        : indexBehindChampions < winnerPlaces ? Participant.Status.Winner
        : Participant.Status.Attendee;
}
