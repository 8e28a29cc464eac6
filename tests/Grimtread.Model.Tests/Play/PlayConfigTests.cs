using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests.Play;

public sealed class PlayConfigTests
{
    private const string Road =
        """
        {"trophy_road_list": [
            {"required": 10, "reward_type": "vehicle", "vehicle_id": "vehicle_mlrs"},
            {"required": 30, "reward_type": "gold", "gold": 50, "vehicle_id": "vehicle_sniper"},
            {"required": 60, "reward_type": "vehicle", "vehicle_id": "vehicle_tank_fire"}]}
        """;

    [Theory]
    [InlineData(0, 0, 0f, 0, 10, VehicleConfig.Identifier.TankHeavy01, false)] // no vehicle yet
    [InlineData(10, 1, 0f, 0, 20, VehicleConfig.Identifier.MLRS, false)]
    [InlineData(45, 2, 0.5f, 15, 30, VehicleConfig.Identifier.Sniper, false)]
    [InlineData(60, 3, 1f, 30, 30, VehicleConfig.Identifier.TankFire, true)]
    [InlineData(900, 3, 1f, 870, 30, VehicleConfig.Identifier.TankFire, true)]
    public void Trophies_determine_progress_on_the_trophy_road(
        int trophies, int level, float progress, int won, int span, VehicleConfig.Identifier reward, bool isMax)
    {
        using var files = new ConfigFiles(ConfigFiles.Load<PlayConfigStorage>(Road));

        var player = new TrophyRoadModule(trophies);

        Assert.Equal((level, progress, won, span), (player.Level, player.LevelProgress, player.TrophiesMin, player.TrophiesMax));
        Assert.Equal((reward, isMax, trophies), (player.VehicleReward, player.IsMax, player.Trophies));
    }

    [Fact]
    public void An_empty_trophy_road_has_no_progress()
    {
        var storage = ConfigFiles.Load<PlayConfigStorage>("{}");
        using var files = new ConfigFiles(storage);

        var player = new TrophyRoadModule(500);

        Assert.Equal((0, 0f, false), (player.Level, player.LevelProgress, player.IsMax));
        Assert.Null(storage.GetTrophyRoadConfig(1));
    }

    [Fact]
    public void A_level_beyond_the_road_maps_to_its_last_level()
    {
        var storage = ConfigFiles.Load<PlayConfigStorage>(Road);

        Assert.Equal([60, 10, 60, 60], new[] { 0, 1, 3, 4 }.Select(level => storage.GetTrophyRoadConfig(level)!.Required));
        Assert.Equal((2, "x3"), (storage.GetScoreModifier(4)!.Modifier, storage.GetScoreModifier(4)!.Text));
        Assert.Null(storage.GetScoreModifier(2));
    }

    [Fact]
    public void Bots_drive_only_vehicles_that_are_available_at_the_players_level()
    {
        var play = ConfigFiles.Load<PlayConfigStorage>(
            """
            {"available_vehicles": ["vehicle_mlrs", "vehicle_tank_fire"], "default_vehicle": "vehicle_sniper",
             "bot_vehicle_restrictions": [{"vehicle_id": "vehicle_tank_fire", "trophy_road_min_level": 5}]}
            """).GetConfig()!;

        Assert.Equal([VehicleConfig.Identifier.MLRS], VehiclesAt(4));
        Assert.Equal([VehicleConfig.Identifier.MLRS, VehicleConfig.Identifier.TankFire], VehiclesAt(5));

        play.AvailableVehicles.Remove(VehicleConfig.Identifier.MLRS);
        Assert.Equal([VehicleConfig.Identifier.Sniper], VehiclesAt(4)); // better than no bot

        IEnumerable<VehicleConfig.Identifier> VehiclesAt(int level) =>
            Enumerable.Range(0, 200).Select(_ => play.GetVehicleForBot(level)).Distinct().Order();
    }
}
