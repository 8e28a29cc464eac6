using Grimtread.Model.Missions;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;
using static Grimtread.Model.Vehicles.VehicleConfig;
using DifficultyType = Grimtread.Model.Missions.MissionConfig.ObjectiveDescription.DifficultyType;

namespace Grimtread.Model.Tests.Missions;

public sealed class MissionTests
{
    private static readonly GenerateMissionInfo _sniperOwner = new() { HeroVehicleIds = [Identifier.Sniper] };

    [Fact]
    public void Missions_are_found_by_league_and_difficulty()
    {
        var storage = ConfigFiles.Load<MissionConfigStorage>(
            """
            {
                "7": {"objective": {"type": "kill", "args": [
                    {"league": 3, "difficulty": "easy", "target_value_range": {"min": 100, "max": 200}},
                    {"league": 1, "difficulty": "easy"},
                    {"league": 3, "difficulty": "hard"}]}},
                "8": {"objective": {"args": [{"league": 3, "difficulty": "easy"}]}},
                "9": {}
            }
            """);

        Assert.Equal([(7, 0), (8, 0)], Found(3, DifficultyType.Easy));
        Assert.Equal([(7, 2)], Found(3, DifficultyType.Hard));
        Assert.Empty(Found(3, DifficultyType.Medium));
        Assert.Empty(Found(2, DifficultyType.Easy));
        Assert.Equal(DifficultyType.Easy, storage.GetMissionsByDifficulty(2, DifficultyType.Easy).Difficulty);

        var objective = storage.GetConfig(7)!.Objective!;
        Assert.Equal((3, 200, null), (objective.GetArgsCount(), objective.GetArg(0)!.TargetValueRange.Max, objective.GetArg(3)));

        storage.InitConfigs("""{"data": {}}""", 2);
        Assert.Empty(Found(3, DifficultyType.Hard));

        IEnumerable<(int, int)> Found(int league, DifficultyType difficulty) =>
            storage.GetMissionsByDifficulty(league, difficulty).Missions
                .Select(found => (found.MissionConfig.MissionId, found.ConfigParamIndex));
    }

    [Theory]
    [InlineData("", Identifier.Undefined, VehicleType.Undefined)]
    [InlineData("condition_game_mode condition_hero_random_available_vehicle", Identifier.Sniper, VehicleType.Undefined)]
    [InlineData("condition_hero_random_available_vehicle condition_game_mode", Identifier.Undefined, VehicleType.Undefined)]
    [InlineData("condition_hero_random_available_vehicle_type", Identifier.Undefined, VehicleType.Rocket)]
    public void The_vehicle_is_chosen_at_random_and_the_last_condition_wins(
        string conditions, Identifier vehicle, VehicleType vehicleType)
    {
        using var configs = new ConfigFiles(ConfigFiles.Load<VehicleConfigStorage>("""{"vehicle_sniper": {"type": "rocket"}}"""));
        var config = new MissionConfig
        {
            Conditions = [.. conditions.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(name => JsonSettings.ReadContent<MissionConfig.Condition>($$"""{"__type": "{{name}}"}""")!)],
        };
        var mission = new Mission();

        config.FillData(mission, _sniperOwner);

        Assert.Equal((vehicle, vehicleType), (mission.HeroVehicleId, mission.HeroVehicleType));
    }

    [Fact]
    public void A_player_without_vehicles_may_use_any()
    {
        var mission = new Mission();

        new MissionConfig.Condition.HeroRandomAvailableVehicle().FillData(mission, new GenerateMissionInfo());

        Assert.Equal(Identifier.Undefined, mission.HeroVehicleId);
    }

    [Fact]
    public void A_saved_mission_keeps_its_conditions()
    {
        const string conditions =
            """
            [{"$type":"condition_hero_vehicle_id","param":"vehicle_mlrs"},{"$type":"condition_hero_vehicle_type","param":"rocket"},
            {"$type":"condition_enemy_vehicle_type","param":"sniper"},{"$type":"condition_enemy_vehicle_id","param":"vehicle_boss"},
            {"$type":"condition_damage_way","param":"ability_only"},{"$type":"condition_target","param":"powerup_box"},
            {"$type":"condition_game_mode","param":"battle_royal"},{"$type":"condition_time","param":1.5},
            {"$type":"condition_hero_random_available_vehicle"},{"$type":"condition_hero_random_available_vehicle_type"},
            {"$type":"condition_slot_type","param":"engine"},{"$type":"condition_gear_id","param":"gear_cannon_ramer"},
            {"$type":"condition_die","param":2}]
            """;
        var text = """{"mission_type":"Weekly","is_active":true,"objective_type":"multi_kill","conditions":""" + conditions + "}";

        var mission = JsonConvert.DeserializeObject<Mission>(text, JsonSettings.AutoSettings)!;
        mission.IsFailed = true;
        var written = JsonConvert.SerializeObject(mission, JsonSettings.AutoSettings);

        Assert.Equal(13, mission.Conditions!.Select(condition => condition.ConditionType).Distinct().Count());
        Assert.Contains(conditions.Replace("\n", "").Replace("\r", ""), written);
        Assert.DoesNotContain("ailed", written);
        Assert.Equal(MissionConfig.ObjectiveDescription.Type.MultiKill, mission.ObjectiveType);
    }
}
