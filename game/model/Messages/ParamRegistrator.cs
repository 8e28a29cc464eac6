using Grimtread.Model.Battle;
using Grimtread.Model.Championships;
using Grimtread.Model.Equipment;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Network.TransmitProtocol;
using CloudTypes = Vek.Cloud.Messages.ParamRegistrator;

namespace Grimtread.Model.Messages;

/// <summary>The game's own types among the values that tables, inventories and popups may hold.</summary>
public static class ParamRegistrator
{
    /// <summary>
    /// Called when a client or a server starts, before its first message. The order decides about the tags on the wire, so new types go to
    /// the end. A second call changes nothing.
    /// </summary>
    public static void Register()
    {
        CloudTypes.Register(); // theirs are the tags before

        AsJson<List<VehicleSlot>>();
        AsJson<List<GearSlot>>();
        AsJson<List<CommanderSlot>>();
        AsJson<List<int>>();
        AsJson<List<Mission>>();
        AsJson<BattleOpponent>();
        AsJson<PendingOpponent>();
        AsJson<DayStreakPopupData>();
        AsJson<ShopOfferPopupData>();
        AsJson<SocialPopupShowData>();
        AsJson<ChampionshipEndPopupShowData>();
        AsJson<RateGamePopupShowData>();
        AsJson<NewLeaguePopupData>();
        UniversalParam.Register<PartyMessage>(static () => new PartyMessageParam());
        AsJson<List<Reward>>();
        AsJson<List<Participant>>();
    }

    private static void AsJson<T>() => UniversalParam.Register<T>(static () => new JsonParam<T>());
}
