/*
 * Maps box types and item types to bracketed localization keys, and tells currencies from other
 * items. GameRewardItem builds its box and item labels here, so a type without an arm makes that
 * reward's label throw.
 */
namespace Grimtread.Model.Rewards;

/// <summary>Localization keys for boxes and their items. The methods throw for a type without a name.</summary>
public static class BoxConfigExtensions
{
    /// <summary>
    /// Undefined, FirstMissionRegular and DailyDeals have no arm and throw, so a box type needs one
    /// here before a name is asked for it.
    /// </summary>
    public static string GetBoxNameLabel(this BoxType boxType) => boxType switch
    {
        BoxType.Initial => "[ui_shop_window_item_title_initial]",
        BoxType.Standard => "[ui_shop_window_item_title_standart]",
        BoxType.Large => "[ui_shop_window_item_title_large]",
        BoxType.Mega => "[ui_shop_window_item_title_mega]",
        BoxType.Regular => "[ui_shop_window_item_title_regular]",
        BoxType.Premium => "[ui_shop_window_item_title_premium]",
        _ => throw new ArgumentException($"Box of type {boxType} label not found in shop!"),
    };

    /// <summary>
    /// Both kinds of part share one label, while PremiumToken has none and throws.
    /// </summary>
    public static string GetBoxItemNameLabel(this BoxItemType itemType) => itemType switch
    {
        BoxItemType.SoftCurrency => "[ui_lobby_box_item_widget_label_title_silver]",
        BoxItemType.HardCurrency => "[ui_lobby_box_item_widget_label_title_gold]",
        BoxItemType.Part or BoxItemType.NewPart => "[ui_lobby_box_item_widget_label_title_blueprints]",
        _ => throw new ArgumentException($"{itemType} label not found!"),
    };

    public static bool IsCurrency(this BoxItemType itemType) => itemType is BoxItemType.SoftCurrency or BoxItemType.HardCurrency;
}
