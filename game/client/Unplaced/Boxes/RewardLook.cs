/*
 * Maps a reward to the sprite, title and amount text to display. Both overloads end in one switch:
 * a bare box item is first wrapped as a game reward.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.UI;
using Grimtread.Model.Rewards;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The icon, name and amount under which a reward is shown.</summary>
public readonly record struct RewardLook(Sprite Icon, string Title, string Amount)
{
    public static RewardLook Of(BoxItem item) => Of(new GameRewardItem.BoxItem { RewardBoxItem = item });

    /// <summary>
    /// Order matters: the vehicle part arm must precede the general box item arm, which would match
    /// it too. Three vehicle parts read "×3", three of another box item "3". A null reward falls to
    /// the last arm and gets the crate without an amount. The vehicle arm needs the vehicle
    /// registry to be loaded.
    /// </summary>
    public static RewardLook Of(GameRewardItem.Base? reward) => reward switch
    {
        GameRewardItem.BoxItem { RewardBoxItem: BasePartBoxItem { Part: VehiclePart part } item } => new(
            VehiclesRegistry.Instance!.GetVehicleSprite(part.VehicleConfigId),
            Localization.OfVehicle(part.VehicleConfigId, "title"),
            $"×{item.Amount}"),
        GameRewardItem.BoxItem { RewardBoxItem: { } item } => new(Sprite.Load(IconOf(item.Type)), TitleOf(item.Type), $"{item.Amount}"),
        _ => new(Sprite.Load("crate"), Localization.Get(reward?.GetNameLabel() ?? ""), ""),
    };

    private static string IconOf(BoxItemType type) => type switch
    {
        BoxItemType.SoftCurrency or BoxItemType.HardCurrency => "coins",
        BoxItemType.PremiumToken => "token",
        _ => "blueprint",
    };

    private static string TitleOf(BoxItemType type) => type switch
    {
        BoxItemType.SoftCurrency or BoxItemType.HardCurrency => Localization.Get("[ui_lobby_box_item_widget_label_title_gold]"),
        BoxItemType.PremiumToken => "",
        _ => Localization.Get("[ui_lobby_box_item_widget_label_title_blueprints]"),
    };
}
