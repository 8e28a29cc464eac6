/*
 * Tests the storages that turn JSON into typed configs, and the collection that keeps a set of
 * them for each user category. VehicleStorage reads the entries under "data" into a dictionary,
 * and the key of an entry becomes its ConfigId. InitConfigs loads a file, while ReinitConfigs
 * writes into the objects that callers already hold. Both log broken JSON instead of throwing, but
 * they differ in what happens to the version number.
 */
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Testing;

namespace Vek.Core.Tests.Configuration;

public sealed class ConfigStorageTests
{
    /// <summary>
    /// The "__type" of Bear selects HeavyVehicle through its JsonType name, and Wolf has none and
    /// becomes a plain Vehicle.
    /// </summary>
    private const string Fleet =
        """
        {
          "default_config": "Wolf",
          "data": {
            "Wolf": { "speed": 3, "guns": ["a"] },
            "Bear": { "__type": "test_heavy_vehicle", "speed": 1, "armor": 9 }
          }
        }
        """;

    private readonly VehicleStorage _vehicles = new();

    private enum Name : short
    {
        /// <summary>
        /// As the zero value this is what ConfigId holds until a key is assigned, so no entry uses
        /// it.
        /// </summary>
        None,
        Wolf,
        Bear,
        /// <summary>
        /// Missing from Fleet, so that tests can ask for an unknown key and later add it by a
        /// reload.
        /// </summary>
        Lynx,
    }

    [Fact]
    public void Loaded_entries_get_their_keys_from_the_file()
    {
        _vehicles.InitConfigs(Fleet, 4);

        Assert.Equal((true, 4, 2), (_vehicles.ConfigInited, _vehicles.ConfigVersion, _vehicles.Count));
        Assert.Same(_vehicles.GetConfig(Name.Wolf), _vehicles.GetDefaultConfig());
        Assert.Equal([Name.Wolf, Name.Bear], _vehicles.Data.Values.Select(vehicle => vehicle.ConfigId));
        Assert.Equal(9, Assert.IsType<HeavyVehicle>(_vehicles.GetConfig(vehicle => vehicle.Speed < 2)).Armor);
        Assert.Null(_vehicles.GetConfig(Name.Lynx));

        var again = new VehicleStorage();
        // Reading a dump and dumping it again must give the same text. The ConfigId is left out of
        // it, since the dictionary key already holds it.
        again.InitConfigs(_vehicles.Dump(), 5);
        Assert.Equal(_vehicles.Dump(), again.Dump());
        Assert.DoesNotContain("ConfigId", again.Dump());
    }

    [Fact]
    public void A_bad_file_is_logged_whole_and_the_old_entries_stay()
    {
        _vehicles.InitConfigs(Fleet, 1);
        using var log = new LogCapture();

        _vehicles.InitConfigs("<html>not found</html>", 2);

        Assert.Equal("[Error] Init configs error, json = <html>not found</html>", log.Lines[0]);
        Assert.Equal(2, log.Lines.Count);
        // The version moves to 2 although the file could not be read; only the entries are those
        // of version 1.
        Assert.Equal((true, 2, 2), (_vehicles.ConfigInited, _vehicles.ConfigVersion, _vehicles.Count));

        // Empty text is no error for this storage: it removes all entries and still counts as
        // initialised.
        _vehicles.InitConfigs(string.Empty, 3);
        Assert.Equal((true, 3, 0), (_vehicles.ConfigInited, _vehicles.ConfigVersion, _vehicles.Count));
        Assert.Null(_vehicles.GetDefaultConfig());
    }

    [Fact]
    public void A_copy_is_independent_of_the_stored_config()
    {
        _vehicles.InitConfigs(Fleet, 1);

        var copy = _vehicles.GetCopyOfConfig(Name.Wolf)!;
        // Changing the list as well as a plain value shows that the copy is deep: a shared list
        // would give the stored Wolf a second gun.
        copy.Guns.Add("b");
        copy.Speed = 8;

        Assert.Equal(Name.Wolf, copy.ConfigId);
        Assert.Equal((3, 1), (_vehicles.GetConfig(Name.Wolf)!.Speed, _vehicles.GetConfig(Name.Wolf)!.Guns.Count));
        Assert.Equal(9, Assert.IsType<HeavyVehicle>(_vehicles.GetCopyOfConfig(Name.Bear)).Armor);
        Assert.Null(_vehicles.GetCopyOfConfig(Name.Lynx));
    }

    [Fact]
    public void An_in_place_reload_updates_existing_references()
    {
        _vehicles.InitConfigs(Fleet, 1);
        var (wolf, bear) = (_vehicles.GetConfig(Name.Wolf)!, _vehicles.GetConfig(Name.Bear)!);

        // The new file drops Wolf, changes Bear and adds Lynx, so each case of a reload occurs
        // once.
        _vehicles.ReinitConfigs("""{"default_config":"Lynx","data":{"Bear":{"speed":2},"Lynx":{"speed":7}}}""", 2);

        Assert.Equal((Name.Lynx, 2, 2), (_vehicles.GetDefaultConfig()!.ConfigId, _vehicles.ConfigVersion, _vehicles.Fills));
        Assert.Null(_vehicles.GetConfig(Name.Wolf));
        // Wolf has left the storage, but an object that a caller still holds keeps its old values.
        Assert.Equal(3, wolf.Speed);
        // The new Bear entry names no type, yet the existing object is kept and only refilled.
        Assert.Same(bear, _vehicles.GetConfig(Name.Bear));
        Assert.Equal((2, Name.Bear), (bear.Speed, bear.ConfigId));

        using var log = new LogCapture();
        _vehicles.ReinitConfigs("{", 3);
        Assert.StartsWith("[Error] ", log.Lines[0]);
        Assert.Equal("json = {", log.Lines[1]);
        // A failed reload keeps the version too, unlike a failed InitConfigs.
        Assert.Equal((2, 2), (_vehicles.ConfigVersion, _vehicles.Count));
    }

    [Fact]
    public void A_single_object_is_filled_dropped_and_filled_again()
    {
        var texts = new SyncSingleConfigStorage<Dictionary<string, string>>();
        using var log = new LogCapture();
        // Unlike the dictionary storage, the single one refuses empty text: it logs an error and
        // stays uninitialised at version 0.
        texts.InitConfigs(string.Empty, 7);
        Assert.Equal(["[Error] Disdain to use empty config data"], log.Lines);
        Assert.Equal((false, 0, "null"), (texts.ConfigInited, texts.ConfigVersion, texts.Dump()));

        texts.InitConfigs("""{"data":{"[play]":"Play"}}""", 1);
        // Broken JSON keeps the loaded texts but still moves the version to 2.
        texts.InitConfigs("{", 2);
        Assert.Equal(("Play", 2), (texts.GetConfig()!["[play]"], texts.ConfigVersion));
        texts.GetCopyOfConfig()!.Clear();
        Assert.Single(texts.GetConfig()!);

        texts.Reset();
        // Reset drops the object but not the version number.
        Assert.Equal((false, 2), (texts.ConfigInited, texts.ConfigVersion));
        Assert.Null(texts.GetConfig());
    }

    [Fact]
    public void Each_category_has_its_own_set_of_storages()
    {
        var storages = ConfigStorageCollection.Instance;
        // The collection is a shared instance, so it is reset before and after the test to keep
        // categories from leaking between tests.
        storages.Reset();
        Assert.Null(storages.GetStorageCollector(UserCategory.B));
        storages.AddCategory(UserCategory.B);
        // The default category exists right after a reset, so adding it again is a duplicate.
        Assert.Throws<ArgumentException>(() => storages.AddCategory(UserCategory.Default));

        var names = new List<string>();
        storages.ForEachStorageCollector(collector =>
        {
            names.Add(collector.CategoryId.GetName());
            // New storages are created for each collector, which is why the two categories hold
            // different instances until SetStorage shares one.
            collector.InitConfigStorages([new VehicleStorage(), new SyncSingleConfigStorage<string>()]);
        });
        Assert.Equal(["A", "B"], names);

        var everyone = storages.GetStorageCollector(UserCategory.Default)!;
        var others = storages.GetStorageCollector(UserCategory.B)!;
        Assert.Equal([typeof(VehicleStorage), typeof(SyncSingleConfigStorage<string>)], everyone.GetStorageTypes());
        Assert.NotSame(everyone.GetStorage<VehicleStorage>(), others.GetStorage<VehicleStorage>());
        Assert.True(others.SetStorage(typeof(VehicleStorage), everyone.GetStorage(typeof(VehicleStorage))!));
        Assert.Same(everyone.GetStorage<VehicleStorage>(), others.GetStorage<VehicleStorage>());
        // SetStorage only replaces a storage of a known type; an unknown type is refused with
        // false and not added.
        Assert.False(others.SetStorage(typeof(SyncSingleConfigStorage<int>), new SyncSingleConfigStorage<int>()));
        Assert.IsType<VehicleStorage>(everyone.GetEmptyStorage(typeof(VehicleStorage)));
        Assert.Null(everyone.GetEmptyStorage(typeof(string)));
        // A storage type can be registered once per collector, so a second one throws.
        Assert.Throws<ArgumentException>(() => everyone.InitConfigStorages([new VehicleStorage()]));
        storages.Reset();
    }

    private sealed class VehicleStorage : SyncDictionaryConfigStorage<Name, Vehicle>
    {
        public int Fills { get; private set; }

        protected override void OnConfigsInited(CollectionModel<Name, Vehicle> configCollection)
        {
            base.OnConfigsInited(configCollection);
            // By the time this hook runs, the keys must already have been copied into the entries.
            ForEachConfig(vehicle => Assert.NotEqual(Name.None, vehicle.ConfigId));
            // Counts loads and reloads alike, so a test can see that ReinitConfigs calls the hook
            // too.
            Fills++;
        }
    }

    [Serializable]
    private class Vehicle
    {
        /// <summary>
        /// The value comes from the dictionary key and not from a property in the JSON, and the
        /// private setter keeps other code from changing it.
        /// </summary>
        [DictionaryKey]
        public Name ConfigId { get; private set; }

        /// <summary>
        /// Json.NET by default appends to a list that already exists, which would give Wolf two
        /// guns. The test that expects one shows that the storage replaces this default instead.
        /// </summary>
        [JsonProperty("guns")]
        public List<string> Guns = ["default"];

        [JsonProperty("speed")]
        public int Speed { get; set; }
    }

    [Serializable]
    [JsonType("test_heavy_vehicle")]
    private sealed class HeavyVehicle : Vehicle
    {
        [JsonProperty("armor")]
        public int Armor { get; set; }
    }
}
