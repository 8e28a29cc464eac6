using Grimtread.Model.Championships;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Popups;

// The data of the popups that the lobby sends after the login, one record per kind.

[Serializable]
[JsonType("day_streak_popup_data")]
public sealed class DayStreakPopupData
{
    public int DayStreakConfigId { get; set; }
}

[Serializable]
[JsonType("shop_offer_popup_data")]
public sealed class ShopOfferPopupData
{
    public string ProductId { get; set; } = string.Empty;
}

[Serializable]
[JsonType("social_popup_show_data")]
public sealed class SocialPopupShowData
{
    public int ScheduleId { get; set; }

    [JsonProperty("socialPopupWindowType")]
    public SocialPopupConfig.SocialPopupWindowType SocialPopupWindowType { get; set; }
}

[Serializable]
[JsonType("championship_end_popup_show_data")]
public sealed class ChampionshipEndPopupShowData
{
    /// <summary>The player's own result.</summary>
    public Participant? HeroParticipant { get; set; }
}

[Serializable]
[JsonType("rate_game_popup_show_data")]
public sealed class RateGamePopupShowData
{
    public int RateGameScheduleConfigId { get; set; }
}

[Serializable]
[JsonType("new_league_popup_data")]
public sealed class NewLeaguePopupData
{
    public int NewLeague { get; set; }
}
