/*
 * Pins the JSON format that SyncDictionaryConfigStorage reads and writes, using two small models,
 * Gun and its subclass Launcher, in place of game content. Load gives each test a fresh Storage
 * filled from text as version 1; the tests then look at the typed entries, the dumped text or the
 * keys that survive a bad reload. JSON names Launcher by the string in its JsonType attribute, so
 * that string and the texts in the tests must change together.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Testing;

namespace Grimtread.Model.Tests;

/// <summary>Examples of the file format of configuration models: copy one of these when you add a model.</summary>
public sealed class ContentFormatTests
{
    [Fact]
    public void An_entry_gets_its_key_and_type_and_keeps_defaults_for_omitted_values()
    {
        var storage = Load(
            """
            {"default_config": "vehicle_arty_01", "data": {
                "vehicle_arty_01": {"ammo": [7], "range": 12.5, "__type": "test_grenade_launcher", "perk": "perk_d"},
                "vehicle_heavy_03": {"chances": {"battle_royal": 3, "team_deathmatch": 1}, "prices": {"-1": 10, "12": 20}}}}
            """);

        // "default_config" names this entry, and its "__type" makes it a Launcher although the
        // storage is declared for Gun.
        var launcher = Assert.IsType<Launcher>(storage.GetDefaultConfig());
        Assert.Equal(VehicleConfig.Identifier.Arty01, launcher.Key);
        Assert.Equal((AbilityConfig.Identifier.Dash, 12.5f), (launcher.Perk, launcher.Range));
        Assert.Equal([7], launcher.Ammo); // replaced, not added to
        Assert.Equal(3, launcher.Radius);

        // Without "__type" the entry gets the declared type, Gun. Its file key,
        // "vehicle_heavy_03", differs from the C# name TankHeavy03, so renaming one does not
        // rename the other.
        var gun = storage.GetConfig(VehicleConfig.Identifier.TankHeavy03)!;
        Assert.Equal([1, 2], gun.Ammo);
        Assert.Equal((3, 1), (gun.Chances[GameMode.BattleRoyal], gun.Chances[GameMode.TeamDeathmatch]));
        Assert.Equal((10, 20), (gun.Prices[-1], gun.Prices[12]));
    }

    [Fact]
    public void A_written_file_round_trips_and_has_type_names_only_where_needed()
    {
        var storage = Load("""{"data": {"vehicle_mlrs": {"__type": "test_grenade_launcher", "perk": "perk_jump"}}}""");

        var text = storage.Dump();

        // The input says "__type" but the output says "$type", and the reload below shows that
        // both are understood. Removing spaces and line breaks from the dump loses only layout,
        // because no value here contains any.
        Assert.Equal(
            """{"default_config":"vehicle_tank_heavy_01","data":{"vehicle_mlrs":{"$type":"test_grenade_launcher","radius":3,"""
            + "\"perk\":\"perk_jump\",\"range\":0.0,\"ammo\":[1,2],\"chances\":{},\"prices\":{}}}}",
            text.Replace(" ", "").Replace("\r", "").Replace("\n", ""));
        Assert.IsType<Launcher>(Load(text).GetConfig(VehicleConfig.Identifier.MLRS));
    }

    [Theory]
    [InlineData("""{"data": {"vehicle_mlrs": {"__type": "System.IO.FileInfo"}}}""")]
    [InlineData("""{"data": {"vehicle_mlrs": {"__type": "range"}}}""")] // registered, but no gun
    [InlineData("""{"data": {"vehicle_unheard_of": {}}}""")]
    [InlineData("""{"data": {"vehicle_mlrs": {"ammo": [""")]
    [InlineData("<html>no such page</html>")]
    public void An_invalid_file_is_rejected_entirely(string text)
    {
        var storage = Load("""{"data": {"vehicle_arty_01": {}}}""");
        using var log = new LogCapture();

        // Version 2 is offered over a valid version 1, so a file that was applied in part would
        // show up as a changed key list.
        storage.InitConfigs(text, 2);

        Assert.Equal([VehicleConfig.Identifier.Arty01], storage.GetKeys());
        Assert.NotEmpty(log.Errors);
    }

    private static Storage Load(string text)
    {
        var storage = new Storage();
        storage.InitConfigs(text, 1);
        return storage;
    }

    private sealed class Storage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, Gun>;

    [Serializable]
    private class Gun
    {
        /// <summary>
        /// Filled from the entry's key in "data", which is why the dumped entry has no field for
        /// it.
        /// </summary>
        [DictionaryKey]
        public VehicleConfig.Identifier Key { get; set; }

        [JsonProperty("perk")]
        public AbilityConfig.Identifier Perk { get; set; }

        [JsonProperty("range")]
        public float Range { get; set; }

        /// <summary>
        /// The non-empty initializer exposes appending: a file with [7] must give [7], not [1, 2,
        /// 7].
        /// </summary>
        [JsonProperty("ammo")]
        public List<int> Ammo { get; set; } = [1, 2];

        [JsonProperty("chances")]
        public Dictionary<GameMode, int> Chances { get; set; } = [];

        [JsonProperty("prices")]
        public Dictionary<int, int> Prices { get; set; } = [];
    }

    [Serializable]
    [JsonType("test_grenade_launcher")]
    private sealed class Launcher : Gun
    {
        [JsonProperty("radius")]
        public int Radius { get; set; } = 3;
    }
}
