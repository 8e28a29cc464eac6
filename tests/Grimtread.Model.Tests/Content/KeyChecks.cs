using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Testing;

namespace Grimtread.Model.Tests.Content;

/// <summary>Finds misspelt keys, in whose place the game would silently use a default.</summary>
internal static class KeyChecks
{
    public static IEnumerable<string> FindMistakes(ShippedContent content)
    {
        foreach (var (file, storage) in content.Storages)
        {
            foreach (var key in UnknownKeys.Find(content.Entries(file), TypeOfEntries(storage)))
                yield return $"{file}, {key}: there is no such setting";
        }

        foreach (var (file, keys) in KeysBuiltInCode())
        {
            foreach (var entry in content.Entries(file).Properties().Where(entry => !keys.Contains(entry.Name)))
                yield return $"{file}, {entry.Name}: the game looks for no such entry";
        }

        foreach (var vehicle in content.Entries("io_mode.json").Properties())
        {
            foreach (var stat in vehicle.Value.Children<JProperty>().Where(stat => stat.Name is not ("health" or "damage")))
                yield return $"io_mode.json, {vehicle.Name}.{stat.Name}: there is no such setting";
        }
    }

    private static Type TypeOfEntries(IConfigStorage storage) =>
        storage.GetType().GetProperty("Data")?.PropertyType ?? storage.GetType().GetMethod("GetConfig", [])!.ReturnType;

    /// <summary>The keys of the tables in which the game looks for an identifier and a level.</summary>
    private static IEnumerable<(string File, HashSet<string> Keys)> KeysBuiltInCode()
    {
        var vehicles = Enum.GetValues<VehicleConfig.Identifier>();
        var levels = Enumerable.Range(1, vehicles.Max(Application.Get<VehicleUpgradeConfigStorage>().GetMaxLevel)).ToList();
        return
        [
            ("vehicle_upgrade.json", [.. vehicles.SelectMany(id => levels, VehicleUpgradeConfigStorage.GetConfigKey)]),
            ("ability_upgrade.json",
                [.. Enum.GetValues<AbilityConfig.Identifier>().SelectMany(id => levels, AbilityUpgradeConfigStorage.GetConfigKey)]),
        ];
    }
}
