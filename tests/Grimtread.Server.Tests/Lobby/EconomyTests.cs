/*
 * Sends lobby requests to the slots component and checks what they do to gold, vehicles, skins and
 * talents. AssertAccepted and AssertRefused both go through Send, which dispatches the request,
 * takes the response from the test peer and returns its success flag. The requests of a test share
 * one profile, and each starts from the gold, trophies and talents that the earlier ones left, so
 * their order matters.
 */
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Lobby.Upgrades;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Inventories;
using Vek.Core.Configuration;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Server.Tests.Lobby;

/// <summary>Tests that no request yields money, a vehicle, a skin or a talent without paying for it.</summary>
public sealed class EconomyTests
{
    private readonly Profile _profile = TestProfiles.LogIn();
    private readonly RequestHandlerDispatcher _lobby = new("test");

    public EconomyTests() => _lobby.AttachHandlersToObject(new SlotsComponent());

    private GameInventory Inventory => _profile.GameInventory;

    private int Gold { get => Inventory.Currency.Secondary.Value; set => Inventory.Currency.Secondary.Value = value; }

    [Fact]
    public void Trophy_road_rewards_need_the_trophies_and_are_paid_once()
    {
        var play = PlayConfigStorage.PlayConfig;
        var reward = play.TrophyRoad.Find(level => level.Type == TrophyRoadConfig.RewardType.Vehicle)!;
        // One trophy short of the first vehicle, but enough for level 1.
        Inventory.Player.TrophyRoad.Value = reward.Required - 1;
        // Levels count from 1. In C# an int shift by 33 or -31 equals a shift by 1, so these two
        // must not pass for level 1, which is still open to claim.
        AssertRefused(Claim(0), Claim(5), Claim(33), Claim(-31), Unlock(reward.VehicleId, 0), Unlock(Undefined, 0));
        AssertAccepted(Claim(1));
        AssertRefused(Claim(1));
        Assert.Equal(play.DefaultGold + play.TrophyRoad[0].Gold, Gold);

        Inventory.Player.TrophyRoad.Value = reward.Required;
        AssertAccepted(Unlock(reward.VehicleId, 0));
        Assert.Equal([TankHeavy01, reward.VehicleId], Inventory.Slots.GetNotZeroLevelVehicleIds());
    }

    [Fact]
    public void Skins_and_upgrades_need_the_vehicle_and_the_gold()
    {
        Gold = 0;
        AssertRefused(Unlock(TankHeavy01, 1), new UpgradeVehicleRequest { Vehicle = { Value = TankHeavy01 } });
        var price = PlayConfigStorage.PlayConfig.DefaultSkinPrice;
        // Enough for one skin, so the refusals that follow come from the missing vehicle and from
        // the skin indices, of which SkinCount is the first out of range.
        Gold = price + 5;
        AssertRefused(Unlock(TankMedium01, 1), Unlock(TankHeavy01, VehicleSlot.SkinCount), Unlock(TankHeavy01, 33));
        AssertAccepted(Unlock(TankHeavy01, 1));
        AssertRefused(Unlock(TankHeavy01, 1));
        Assert.Equal(5, Gold);

        Inventory.Slots.AddSkin(TankHeavy01, VehicleSlot.SkinCount); // as an older version sold it
        var choice = new BattleChoice(TankHeavy01, 1, GameMode.Trial, default, TeamMode.Single, MapConfig.Identifier.Trial, 0);
        // Skin 1 is owned and worn. Skin 2 isn't owned, SkinCount is owned but out of range, and
        // 65 is neither owned nor in range, so these three fall back to skin 0.
        var worn = new byte[] { 1, 2, VehicleSlot.SkinCount, 65 }.Select(skin =>
            BattleOpponentFactory.CreateOpponent(_profile.Save, UserCategory.A, choice with { SkinId = skin }).VehicleSkinId);
        Assert.Equal([1, 0, 0, 0], worn);
    }

    [Fact]
    public void A_vehicle_upgrade_refunds_no_more_than_it_cost()
    {
        Gold = 100_000;
        AssertAccepted(new UpgradeVehicleRequest { Vehicle = { Value = TankHeavy01 } });
        // Writing the save and loading it gives back at least 1 gold for the upgrade, but the
        // total may not exceed the 100,000 from before the purchase.
        Assert.InRange(TestProfiles.Load(_profile.Save.WriteNextRevision(isFinal: true)).Model.CurrencyData.Secondary, Gold + 1, 100_000);
    }

    [Fact]
    public void Talents_follow_the_tree_and_are_priced_by_the_server()
    {
        var tree = Application.Get<VehicleTalentsConfigStorage>().GetConfig(TankHeavy01)!;
        var nodes = tree.TalentsIds.Select(id => tree.TalentsMap[id]).Where(node => node.Type != TalentType.Undefined).ToList();
        var (first, second, price) = (nodes[0], nodes[1], tree.PriceApply);
        // A talent list names an id once for each level taken, so this is the first talent at its
        // maximum.
        var full = Enumerable.Repeat(first.Id, first.Count).ToArray();
        Gold = price * (first.Count + 1);
        AssertRefused(Talents(price, first.Id)); // no points yet

        Inventory.Slots.GetVehicleSlot(TankHeavy01).Experience = 30_000;
        // The gold pays for one level more than the first talent has, so money is not the
        // obstacle. Refused are a negative offer, one gold too little, an unknown id, the second
        // talent before the first is full, and a level beyond the maximum.
        AssertRefused(
            Talents(-1000, first.Id),
            Talents(price - 1, first.Id),
            Talents(Gold, 999),
            Talents(Gold, second.Id),
            Talents(Gold, [.. full, first.Id]));
        // The offered price is only an upper limit. The server takes its own price for each level,
        // which leaves exactly enough for the next purchase.
        AssertAccepted(Talents(int.MaxValue, full));
        AssertAccepted(Talents(price, [.. full, second.Id]));

        // A list that was made before the last purchase had arrived would undo it.
        Gold = price;
        // The list lacks the second talent, which was just bought, while the gold would cover the
        // new one.
        AssertRefused(Talents(price, [.. full, first.NextTalents[1]!.Id]));
        Gold = 0;

        // A talent of another release stays until the tree is emptied.
        Inventory.Slots.GetVehicleSlot(TankHeavy01).Talents.Add(999);
        // Dropping the second talent is accepted here because the list buys nothing at the same
        // time.
        AssertAccepted(Talents(0, full));
        Assert.Equal([.. full, 999], Inventory.Slots.GetVehicleSlot(TankHeavy01).Talents);
        AssertAccepted(Talents(0)); // removing is free, and pays nothing back
        Assert.Empty(Inventory.Slots.GetVehicleSlot(TankHeavy01).Talents);
        Assert.Equal(0, Gold);
        AssertRefused(Talents(price, first.Id));
    }

    [Theory]
    [InlineData(CheatType.LobbyOpenAll)]
    [InlineData(CheatType.LobbyAddCoins)]
    [InlineData(CheatType.LobbyAddTrophies)]
    [InlineData(CheatType.LobbyAddExp)]
    [InlineData(CheatType.LobbyReset)]
    public void Only_developers_can_cheat(CheatType code)
    {
        var cheat = new LobbyCheatRequest
        {
            Code = { Value = (byte)code }, Value = { Value = 5 }, VehicleId = { Value = (int)TankMedium01 },
        };
        Gold = 7;
        AssertRefused(cheat);
        _profile.Save.Model.AccessData.IsDeveloper = true;
        var model = _profile.Save.Model;
        Send(cheat);

        // Of these codes only the reset swaps the model object; the others change it in place.
        Assert.Equal(code == CheatType.LobbyReset, _profile.Save.Model != model);
        var play = PlayConfigStorage.PlayConfig;
        // Gold, trophies and owned vehicles, which start at 7, 0 and 1. Adding 5 coins gives 12,
        // and adding experience to TankMedium01 also makes it an owned vehicle, hence 2.
        var expected = code switch
        {
            CheatType.LobbyOpenAll => (100_006, play.TrophyRoad[^1].Required, play.AvailableVehicles.Count),
            CheatType.LobbyAddCoins => (12, 0, 1),
            CheatType.LobbyAddTrophies => (7, 5, 1),
            CheatType.LobbyAddExp => (7, 0, 2),
            _ => (7, 0, 1), // the inventory of the replaced profile
        };
        Assert.Equal(expected, (Gold, Inventory.Player.TrophyRoad.Value, Inventory.Slots.GetNotZeroLevelVehicleIds().Count()));
    }

    private static ClaimTrophyGoldRequest Claim(int level) => new() { Level = { Value = level } };

    private static UnlockVehicleRequest Unlock(VehicleConfig.Identifier vehicle, byte skin) =>
        new() { Vehicle = { Value = vehicle }, SkinIndex = { Value = skin } };

    private static ApplyTalentsRequest Talents(int price, params short[] talents) =>
        new() { Vehicle = { Value = TankHeavy01 }, Price = { Value = price }, Talents = { Value = talents } };

    private void AssertAccepted(INetworkRequest request) => Assert.True(Send(request));

    /// <summary>
    /// A refusal must also leave no trace in the profile, so a snapshot is compared around each
    /// request.
    /// </summary>
    private void AssertRefused(params INetworkRequest[] requests) => Assert.All(requests, request =>
    {
        var before = _profile.Snapshot();
        Assert.False(Send(request));
        Assert.Equal(before, _profile.Snapshot());
    });

    private bool Send(INetworkRequest request)
    {
        var peer = (TestPeer)_profile.Actor.Peer!;
        peer.Received.Clear();
        request.TemporaryIdentifier = 1;
        _lobby.ProcessHandleRequest(request, peer);
        // The list was cleared before, so it holds only what this request brought. SingleOrDefault
        // throws on a second response, and with none the request counts as refused.
        var response = peer.Received.OfType<INetworkResponse>().SingleOrDefault();
        Assert.False(response != null && ((dynamic)response).HasError);
        return response != null && (bool)((dynamic)response).IsSuccessful.Value;
    }
}
