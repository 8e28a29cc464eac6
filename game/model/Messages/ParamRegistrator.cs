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

/// <summary>Registers the game's types as values of data tables, inventories and popups.</summary>
public static class ParamRegistrator
{
    /// <summary>
    /// Call it when a client or server starts, before the first message. The order determines the wire tags, so append new types at the
    /// end. A second call does nothing.
    /// </summary>
    public static void Register()
    {
        CloudTypes.Register(); // the framework's types take the first tags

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
