using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Tests.Rewards;

public sealed class GameRewardItemTests
{
    [Theory]
    [InlineData(
        """{"$type":"box_item","reward_item":{"$type":"soft_currency_box_item","amount":5}}""", "box_item",
        "[ui_lobby_box_item_widget_label_title_silver]")]
    [InlineData(
        """{"$type":"custom_box","reward_box":{"box_type":"standard","items":[]}}""", "custom_box", "[ui_shop_window_item_title_standart]")]
    [InlineData("""{"$type":"referenced_box","reward_box_type":"mega"}""", "preset_box", "[ui_shop_window_item_title_mega]")]
    [InlineData("""{"$type":"battle_mode_reward","battle_mode":"battle_royal"}""", "battle_mode", "")]
    [InlineData("""{"$type":"rarity_vehicle_item","rarity":"epic","amount":3}""", "rarity_vehicle_item", "\"epic\"")]
    [InlineData("""{"$type":"rarity_gear_item","rarity":"signature","amount":3}""", "rarity_gear_item", "\"signature\"")]
    [InlineData("""{"$type":"complete_vehicle_part","identifier":"vehicle_mlrs","level":1}""", "complete_vehicle_part", "\"vehicle_mlrs\"")]
    [InlineData("""{"$type":"complete_gear_part","identifier":"none","level":2}""", "complete_gear_part", "\"none\"")]
    public void Every_reward_is_written_as_it_is_read_and_has_a_name(string text, string type, string label)
    {
        var item = JsonConvert.DeserializeObject<GameRewardItem.Base>(text, JsonSettings.AutoSettings)!;

        Assert.Equal(text, JsonConvert.SerializeObject(item, typeof(GameRewardItem.Base), JsonSettings.AutoSettings));
        Assert.Equal(("\"" + type + "\"", label), (JsonConvert.SerializeObject(item.Type), item.GetNameLabel()));
        Assert.Equal(type is "custom_box" or "preset_box", item.IsBox());
    }

    [Fact]
    public void A_reward_without_a_name_must_not_be_shown()
    {
        var noBox = Assert.Throws<ArgumentException>(() => BoxType.DailyDeals.GetBoxNameLabel());
        var noItem = Assert.Throws<ArgumentException>(() => BoxItemType.PremiumToken.GetBoxItemNameLabel());

        Assert.Equal("Box of type DailyDeals label not found in shop!", noBox.Message);
        Assert.Equal("PremiumToken label not found!", noItem.Message);
    }
}
