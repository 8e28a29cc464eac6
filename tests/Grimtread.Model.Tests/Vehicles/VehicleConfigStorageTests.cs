/*
 * Checks how the vehicle storage groups, orders and protects its configs, and how single configs
 * answer questions about range, labels and gear levels. The storage tests load the shared Garage
 * text, read the lists and compare ids through the Ids helper. Other tests build a VehicleConfig
 * directly and rely on its defaults for what they do not set. LogCapture must be created before
 * the calls whose errors it is to collect.
 */
using Grimtread.Model.Equipment;
using Grimtread.Model.Unplaced;
using Grimtread.Model.Vehicles;
using Vek.Testing;
using Identifier = Grimtread.Model.Vehicles.VehicleConfig.Identifier;
using RarityType = Grimtread.Model.Vehicles.VehicleConfig.RarityType;

namespace Grimtread.Model.Tests.Vehicles;

public sealed class VehicleConfigStorageTests
{
    /// <summary>
    /// The order of entries matters, because vehicles of equal standing are expected in the order
    /// they have here. Entries without is_available count as available.
    /// </summary>
    private const string Garage =
        """
        {
            "vehicle_sniper": {"rarity": "epic"},
            "vehicle_boss": {"rarity": "epic", "is_available": false},
            "vehicle_mlrs": {"rarity": "common"},
            "vehicle_arty_01": {"rarity": "epic"},
            "vehicle_electric": {"rarity": "none"}
        }
        """;

    [Fact]
    public void Vehicles_are_listed_by_rarity_and_by_availability_however_often_the_file_is_loaded()
    {
        var storage = ConfigFiles.Load<VehicleConfigStorage>(Garage);
        // This list is taken before the second load and must still hold four vehicles after it. A
        // reload that appended to the same list would give eight.
        var walkedMeanwhile = storage.AvailableVehicleConfigs;
        storage.InitConfigs($$"""{"data": {{Garage}}}""", 2);

        Assert.Equal([Identifier.Sniper, Identifier.MLRS, Identifier.Arty01, Identifier.Electric], Ids(storage.AvailableVehicleConfigs));
        // Lists by rarity include the unavailable Boss, while the available list leaves it out. A
        // vehicle with rarity "none" is available but has no rarity list.
        Assert.Equal([Identifier.Sniper, Identifier.Boss, Identifier.Arty01], Ids(storage.GetVehicleConfigs(RarityType.Epic)));
        Assert.Empty(storage.GetVehicleConfigs(RarityType.None));
        Assert.Equal(4, walkedMeanwhile.Count);

        // The lists hand out copies, so changing one leaves the stored health at its default of
        // 100.
        storage.GetVehicleConfigs(RarityType.Epic)[0].Health = 1;
        Assert.Equal(100, storage.GetConfig(Identifier.Sniper)!.Health);
    }

    [Fact]
    public void The_lobby_shows_what_is_new_to_the_player_first_and_the_common_before_the_rare()
    {
        using var player = new FakeLocalPlayer();
        // A slot at level 0 counts as not yet owned, even with 50 parts, so MLRS stays in the
        // first group and leads it as common. Electric has level 1 and goes last.
        player.VehicleSlots[Identifier.Electric] = new VehicleSlot { Level = 1 };
        player.VehicleSlots[Identifier.MLRS] = new VehicleSlot { Level = 0, PartsCount = 50 }; // still collecting

        var ordered = ConfigFiles.Load<VehicleConfigStorage>(Garage).GetOrderedConfigs();

        Assert.Equal([Identifier.MLRS, Identifier.Sniper, Identifier.Arty01, Identifier.Electric], Ids(ordered));
    }

    [Fact]
    public void Only_guns_that_aim_at_a_position_lose_range_on_the_move()
    {
        // Only the mortar sets Aim to Position, so only it drops from 20 to 12 when moving. An
        // angle limit of 179 counts as a limit, while the default 180 does not.
        var mortar = new VehicleConfig { Aim = AimType.Position, AmmoMaxRangeStanding = 20, AmmoMaxRangeMoving = 12, AimAngleLimit = 179 };
        var cannon = new VehicleConfig { AmmoMaxRangeStanding = 20, AmmoMaxRangeMoving = 12 };

        Assert.Equal((12, 20, 20), (mortar.GetAmmoMaxRange(true), mortar.GetAmmoMaxRange(false), cannon.GetAmmoMaxRange(true)));
        Assert.Equal((true, false), (mortar.HasAimAngleLimits, cannon.HasAimAngleLimits));
    }

    [Fact]
    public void Classes_without_a_name_are_logged_and_gear_asks_only_for_slots_that_exist()
    {
        using var log = new LogCapture();

        // Count 0 picks the plural label and 1 the singular. An unnamed class returns an empty
        // string and logs one error.
        Assert.Equal("[label_tanks_rocket]", VehicleConfig.VehicleType.MLRS.GetRarityLabel(0));
        Assert.Equal("[label_tank_flame]", VehicleConfig.VehicleType.Fireflame.GetRarityLabel(1));
        Assert.Equal("[label_tank]", VehicleConfigExtensions.GetVehicleLabel(1));
        Assert.Empty(log.Errors);
        Assert.Equal("", VehicleConfig.VehicleType.XTank.GetRarityLabel(1));
        Assert.Contains("Label for vehicle type XTank not found", Assert.Single(log.Errors));

        var vehicle = new VehicleConfig { BodyGearUnlockLevel = 2, CannonGearUnlockLevel = 3, EngineGearUnlockLevel = 4 };
        // Enum.GetValues sorts by numeric value, so the slots come as body, cannon, engine, and 3
        // lies outside them.
        Assert.Equal([2, 3, 4], Enum.GetValues<GearConfig.SlotType>().Select(vehicle.GetGearUnlockLevel));
        Assert.Throws<ArgumentOutOfRangeException>("slotType", () => vehicle.GetGearUnlockLevel((GearConfig.SlotType)3));
    }

    private static IEnumerable<Identifier> Ids(IEnumerable<VehicleConfig> vehicles) => vehicles.Select(vehicle => vehicle.ConfigId);
}
