using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;
using Vek.Core.Json;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Grimtread.Model.Tests.Rewards;

public sealed class GiftTests
{
    private static readonly Box Box = new() { BoxType = BoxType.Mega, Items = [new SoftCurrencyBoxItem { Amount = 5 }, new PartBoxItem()] };

    [Fact]
    public void A_player_gets_the_reward_but_not_the_box_it_was_made_from()
    {
        var gift = new Gift
        {
            GiftToken = "token", CreatedTime = 7, Type = GiftType.Global, TitleKey = "t", Reward = new Reward(Box), Box = Box,
        };
        var received = new GiftParam().ReadFrom(new GiftParam { Value = gift }.Bytes()).Value;

        gift.Box = null;
        Assert.Equal(gift.ToJsonString(writeTypes: true), received.ToJsonString(writeTypes: true));
    }

    [Fact]
    public void A_stored_gift_is_identified_by_its_documents_token()
    {
        var document = new DocumentGiftParam
        {
            Token = { Value = "new" }, Time = { Value = 8 }, Data = { Value = """{"GiftToken":"old","TitleKey":"t","Type":1}""" },
        };
        var gift = document.Value(GiftType.Private)!;
        Assert.Equal(("new", 8, "t", GiftType.Private), (gift.GiftToken, gift.CreatedTime, gift.TitleKey, gift.Type));
    }

    [Fact]
    public void Malformed_gift_data_is_logged_and_gives_nothing()
    {
        using var log = new LogCapture();
        var broken = new StringParam { Value = "{" }.Bytes();

        Assert.Empty(new RewardParam().ReadFrom(broken).Value.Rewards);
        Assert.Empty(new BoxParam().ReadFrom(broken + " 00 00").Box.Items);
        Assert.Null(new DocumentGiftParam { Token = { Value = "" }, Time = { Value = 0 }, Data = { Value = "{" } }.Value(GiftType.Global));

        Assert.Contains(log.Errors, line => line.StartsWith("[Error] Error during parsing rewardParam; _jsonData = { exception = "));
        Assert.Contains(log.Errors, line => line.StartsWith("[Error] Error during parsing boxParam; _jsonData = { exception = "));
        Assert.Contains(log.Lines, line => line.EndsWith("error on document gift parsing = {"));
    }

    [Fact]
    public void A_box_records_the_reason_for_which_it_was_given()
    {
        var sent = new BoxParam();
        sent.Configurate(Box, 9, RewardSource.Championship);
        var received = new BoxParam().ReadFrom(sent.Bytes());

        Assert.EndsWith("08 09", sent.Bytes());
        Assert.Equal((9, RewardSource.Championship), (received.BoxId, received.RewardSource));
        Assert.Equal(Box.ToJsonString(writeTypes: true), received.Box.ToJsonString(writeTypes: true));
    }
}
