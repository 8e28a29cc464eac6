using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Testing;

namespace Grimtread.Model.Tests.Rewards;

public sealed class BoxTests
{
    private static readonly Box _mixedBox = new()
    {
        BoxType = BoxType.FirstMissionRegular,
        Items =
        [
            new SoftCurrencyBoxItem { Amount = 5 },
            new HardCurrencyBoxItem { Amount = 6 },
            new PremiumTokenBoxItem { Amount = 7 },
            new PartBoxItem { Amount = 8, Part = new VehiclePart { VehicleConfigId = VehicleConfig.Identifier.TankHeavy02 } },
            new PartBoxItem { Amount = 9, Part = new GearPart { GearConfigId = GearConfig.Identifier.GearBodyTempered } },
            new NewPartBoxItem { Amount = 1, Part = new CommanderPart { CommanderConfigId = CommanderConfig.Identifier.CommanderUS1 } },
        ],
    };

    [Fact]
    public void A_saved_box_stores_item_types_but_no_derived_values()
    {
        var box = new Box { BoxType = BoxType.Mega, Items = [_mixedBox.Items[3]] };

        Assert.Equal(
            """{"box_type":"mega","items":[{"$type":"part_box_item","part":{"$type":"vehicle_part","""
            + "\"vehicle_config\":\"vehicle_tank_heavy_02\"},\"amount\":8}]}",
            JsonConvert.SerializeObject(box, JsonSettings.AutoSettings));
    }

    [Fact]
    public void Every_kind_of_item_survives_files_and_messages()
    {
        foreach (var settings in (JsonSerializerSettings[])[JsonSettings.AutoSettings, JsonSettings.ObjectsSettings])
        {
            var read = JsonConvert.DeserializeObject<Reward>(JsonConvert.SerializeObject(new Reward(_mixedBox), settings), settings)!;

            Assert.Equal((true, BoxType.FirstMissionRegular), (read.IsBox, read.BoxType));
            Assert.Equal(
                [
                    "SoftCurrency 5", "HardCurrency 6", "PremiumToken 7",
                    "Vehicle_TankHeavy02 8", "Gear_GearBodyTempered 9", "Commander_CommanderUS1 1",
                ],
                read.Rewards.Select(item => item.Name + " " + item.Amount));
            Assert.Equal(BoxItemType.NewPart, read.Rewards[^1].Type);
        }
    }

    [Fact]
    public void An_unknown_league_falls_back_to_the_nearest()
    {
        BoxDrop.Slot[] first = [new()], second = [new()], third = [new()];
        var box = new BoxConfig { SlotsByLeagues = [first, second, third] };
        using var log = new LogCapture();

        Assert.Same(second, box.GetSlots(2));
        Assert.Empty(log.Errors);
        Assert.Same(first, box.GetSlots(0));
        Assert.Same(third, box.GetSlots(99));
        Assert.Equal(["[Error] Invalid arg: GetSlots league = 0", "[Error] Invalid arg: GetSlots league = 99"], log.Errors);

        box.OneForAllLeagues = true;
        Assert.Same(first, box.GetSlots(3));
    }

    [Fact]
    public void A_slot_draws_by_weight_among_the_items_still_available()
    {
        var slot = JsonSettings.ReadContent<BoxDrop.Slot>(
            """
            {
                "sizes": [{"size": "m", "weight": 1}, {"size": "s", "weight": 0}, {"size": "xl", "weight": 3}],
                "types": [{"type": "vehicle", "weight": 5}, {"type": "gear", "weight": 5}, {"type": "commander", "weight": 5}]
            }
            """)!;

        var sizes = Enumerable.Range(0, 4000).Select(_ => slot.GetDropSize()).CountBy(size => size).ToDictionary();
        Assert.InRange(sizes[BoxDrop.DropSize.Medium], 850, 1150);
        Assert.DoesNotContain(BoxDrop.DropSize.Small, sizes.Keys);

        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(BoxDrop.DropType.Gear, slot.GetDropType(false, true, false)));
        using var log = new LogCapture();
        Assert.Equal(BoxDrop.DropType.Nothing, slot.GetDropType(false, false, false));
        Assert.Contains("box drop slot :: no available category to drop", Assert.Single(log.Errors));

        foreach (var size in slot.DropSizes)
            size.Weight = 0;
        Assert.Equal(BoxDrop.DropSize.Medium, slot.GetDropSize());
    }

    [Fact]
    public void Categories_give_items_of_their_own_with_an_amount_below_the_maximum()
    {
        var categories = JsonSettings.ReadContent<BoxDrop.Category.Base[]>(
            """
            [
                {"__type": "nothing", "size": "s"},
                {"__type": "soft_currency", "min": 5, "max": 6},
                {"__type": "hard_currency", "min": 5, "max": 5},
                {"__type": "vehicle", "min": 1, "max": 2, "config": "vehicle_mlrs"},
                {"__type": "gear", "min": 1, "max": 2, "config": "gear_engine_gearbox"},
                {"__type": "commander", "min": 1, "max": 2, "config": "Commander_RU_2"}
            ]
            """)!;

        Assert.Equal(
            [null, "SoftCurrency 5", "HardCurrency 5", "Vehicle_MLRS 1", "Gear_GearEngineGearbox 1", "Commander_CommanderRU2 1"],
            categories.Select(category => category.GetItem() is { } item ? item.Name + " " + item.Amount : null));
        Assert.Equal(Enum.GetValues<BoxDrop.DropType>(), categories.Select(category => category.DropType));
        Assert.NotSame(categories[3].GetItem(), categories[3].GetItem());
    }

    [Fact]
    public void The_first_boxes_of_a_type_have_predefined_contents()
    {
        var presets = JsonSettings.ReadContent<BoxPresetConfig>(
            """
            {
                "standard_box": [{}, {}, {"items": [{"__type": "soft_currency_box_item", "amount": 3}]}],
                "premium_box": [{"box_type": "premium"}]
            }
            """)!;

        Assert.Equal(3, presets.GetBoxPreset(BoxType.Standard, 2)!.Items[0].Amount);
        Assert.Null(presets.GetBoxPreset(BoxType.Standard, 3));
        Assert.Null(presets.GetBoxPreset(BoxType.Mega, 0));
        Assert.Null(presets.GetBoxPreset(BoxType.DailyDeals, 0));
        Assert.Equal(BoxType.Premium, presets.GetBoxPreset(BoxType.Premium, 0)!.BoxType);
    }

    [Fact]
    public void Rules_are_read_with_their_own_settings()
    {
        var rules = JsonSettings.ReadContent<BoxRuleConfig>(
            """
            {"rules": [
                {"__type": "periodic_happy_slot", "active_range": {"min": 1, "max": 9}, "period": 3,
                    "modifier_args": {"happy_slots_count": 2, "randomizer_weights": {"0": 0.5, "1": 2}}},
                {"__type": "new_part_give_out", "probability": 0.25, "new_part_give_out_args": {
                    "part_type_weighs": [{"part_type": "Commander", "weight": 1}],
                    "commander_rarity_weights": [{"commander_rarity": "signature", "weight": 2}], "new_part_slot_index": 4}},
                {"__type": "shuffle", "shuffle_items_args": {"fixed_item_types": ["new_part", "currency_hard"]}}
            ]}
            """)!.Rules;

        var happy = Assert.IsType<BoxRuleConfig.PeriodicHappySlot>(rules[0]);
        Assert.Equal((1, 9, 3), (happy.ActiveRange.Min, happy.ActiveRange.Max, happy.Period));
        Assert.Equal((2, 2f), (happy.ModifierArgs.HappySlotsCount, happy.ModifierArgs.RandomizerWeights[1]));
        var newPart = Assert.IsType<BoxRuleConfig.NewPartGiveOut>(rules[1]).ModifierNewPartArgs;
        Assert.Equal((Part.Type.Commander, 4), (newPart.PartTypeWeights[0].PartType, newPart.NewPartSlotIndex));
        var commander = Assert.Single(newPart.CommanderRarityWeights);
        Assert.Equal((CommanderConfig.RarityType.Signature, 2f), (commander.CommanderRarity, commander.Weight));
        var shuffle = Assert.IsType<BoxRuleConfig.ShuffleItems>(rules[2]);
        Assert.Equal([BoxItemType.NewPart, BoxItemType.HardCurrency], shuffle.ModifierShuffleArgs.FixedItemTypes);
    }
}
