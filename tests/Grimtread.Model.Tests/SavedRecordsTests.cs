/*
 * Compares freshly constructed profile records with text tables whose rows hold a property name,
 * its JSON key and its default value. DefaultsTable.AssertEqual does the comparing, so each test
 * only builds an object and states its table. The tests share no state and can run in any order. A
 * deliberate change to a property or default needs the matching row changed too, while a changed
 * key also affects profiles already written under the old one.
 */
using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests;

/// <summary>Pins the JSON keys of records in player profiles: renaming a key loses saved progress.</summary>
public sealed class SavedRecordsTests
{
    [Fact]
    public void Owned_items_are_saved_under_stable_keys()
    {
        // An untouched slot names a real vehicle, while its gear and commander ids are "none".
        // Rank starts at 1, whereas level, parts and experience start at 0.
        DefaultsTable.AssertEqual(
            new VehicleSlot(),
            """
            VehicleConfigId  vehicle      "vehicle_tank_heavy_01"
            PartsCount       parts        0
            Level            level        0
            Talents          talents      []
            OwnedSkins       owned_skins  0
            Trophies         trophies     0
            Rank             rank         1
            Experience       experience   0
            BodyGearId       gear_body    "none"
            EngineGearId     gear_engine  "none"
            CannonGearId     gear_cannon  "none"
            CommanderId      commander    "none"
            """);
        DefaultsTable.AssertEqual(
            new GearSlot(),
            """
            GearConfigId  gear   "none"
            PartsCount    parts  0
            Level         level  0
            """);
        DefaultsTable.AssertEqual(
            new CommanderSlot(),
            """
            CommanderConfigId  commander  "none"
            PartsCount         parts      0
            Level              level      0
            """);
    }

    [Fact]
    public void Pending_tasks_and_rewards_are_saved_under_stable_keys()
    {
        // Enum values are saved as text, so their spelling is as fixed as the keys. Case matters
        // too: mission_type defaults to "Undefined" but objective_type to "undefined".
        DefaultsTable.AssertEqual(
            new Mission(),
            """
            MissionId         mission_id          0
            MissionConfigId   mission_config_id   0
            LocalIndex        local_index         0
            ArgId             param_id            0
            Type              mission_type        "Undefined"
            Counter           counter             0
            MaxCounter        max_counter         0
            IsCompleted       is_completed        false
            IsRewardAcquired  is_reward_acquired  false
            DeathCounter      death_counter       0
            Difficulty        difficulty          "hard"
            IsActive          is_active           false
            Version           version             0
            RewardAmount      reward_amount       0
            HeroVehicleId     hero_vehicle_id     "vehicle_tank_heavy_01"
            HeroVehicleType   hero_vehicle_type   "cannon_light"
            ObjectiveType     objective_type      "undefined"
            Conditions        conditions          null
            """);
        // Rewards starts as an empty list, unlike the Conditions of a mission, which start as
        // null.
        DefaultsTable.AssertEqual(
            new Reward(),
            """
            RewardSource  reward_source  "Undefined"
            RewardId      reward_id      0
            Rewards       rewards        []
            IsBox         is_box         false
            BoxType       box_type       "undefined"
            IsFree        is_free        false
            """);
    }
}
