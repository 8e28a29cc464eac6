using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.Inventory;

namespace Grimtread.Client.Lobby;

/// <summary>Shortcuts to the profile and configuration values that most lobby screens show.</summary>
public static class LobbyData
{
    public static LocalProfile.UserData User => LocalProfile.Instance.User;

    public static LocalProfile.SlotsData Slots => LocalProfile.Instance.Slots;

    public static InventoryItem<int> Gold => LocalProfile.Instance.Currency.Secondary;

    public static PlayConfig Play => PlayConfigStorage.PlayConfig;

    /// <summary>Returns the text that says how the trophy road unlocks the vehicle; empty when it isn't on the road.</summary>
    public static string UnlockHint(VehicleConfig.Identifier vehicle) =>
        Play.TrophyRoad.Find(level => level.Type == TrophyRoadConfig.RewardType.Vehicle && level.VehicleId == vehicle) switch
        {
            null => "",
            var reward when reward.Required <= User.TrophyRoad.Value => Localization.Get("[ui_lobby_vehicles_claimable]"),
            var reward => Localization.Get("[ui_game_mode_locked]", reward.Required),
        };
}
