using System.Text.RegularExpressions;
using Grimtread.Model.Abilities;
using Grimtread.Model.Loading;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;
using Newtonsoft.Json.Linq;
using Vek.Core.Collections;

namespace Grimtread.Model.Tests.Content;

/// <summary>Validates consistency across content files. Each error message starts with the offending entry.</summary>
internal static partial class ContentChecks
{
    public static IEnumerable<string> FindMistakes(ShippedContent content) => Texts(content)
        .Concat(Abilities(content)).Concat(Vehicles()).Concat(Progress()).Concat(Modes(content)).Concat(MapChecks.FindMistakes())
        .Concat(KeyChecks.FindMistakes(content));

    /// <summary>Checks that every language has every text, with the same placeholders.</summary>
    private static IEnumerable<string> Texts(ShippedContent content)
    {
        var languages = GlobalConfig.Languages.Select(language => $"language/{GlobalConfig.GetLanguageConfigName(language)}.json")
            .ToDictionary(file => file, content.Entries);
        var english = languages.Values.First();
        var named = content.Storages.Keys.Where(file => !languages.ContainsKey(file))
            .SelectMany(file => content.Entries(file).Descendants().OfType<JValue>())
            .Select(value => value.Value as string ?? "").Where(text => TextKey().IsMatch(text));

        var written = languages.Values.SelectMany(texts => texts.Properties()).Select(text => text.Name);
        foreach (var key in named.Concat(TextFamilies()).Concat(written).Distinct())
        {
            foreach (var (file, texts) in languages)
            {
                var text = (string?)texts[key];
                if (string.IsNullOrWhiteSpace(text))
                    yield return $"{file}, {key}: the text is missing";
                else if (!PeerSlots((string?)english[key] ?? text).SetEquals(PeerSlots(text)))
                    yield return $"{file}, {key}: it has other places than the English text";
            }
        }
    }

    /// <summary>Returns the text keys that the game builds at run time from identifiers.</summary>
    private static IEnumerable<string> TextFamilies()
    {
        var vehicles = Application.Get<VehicleConfigStorage>().AvailableVehicleConfigs;
        return
        [
            .. from vehicle in vehicles
               from text in (string[])["title", "type", "description", "ability", "range", "reload", "speed", "ability_range"]
               select $"[{vehicle.ConfigId.GetJsonPropertyName()}_{text}]",
            .. from mode in Names(except: GameMode.Undefined)
               from text in (string[])["title", "team", "desc"]
               select $"[ui_game_mode_{text}_{mode}]",
            .. from talent in Names(except: TalentType.Undefined)
               from text in (string[])["title", "desc"]
               select $"[talent_{text}__{talent}]",
        ];
    }

    private static IEnumerable<string> Abilities(ShippedContent content) =>
        content.Entries("ability.json").Properties().Where(ability => ability.Value["__type"] == null)
            .Select(ability => $"{ability.Name}: no \"__type\" says which kind of ability it is");

    private static IEnumerable<string> Vehicles()
    {
        var upgrades = Application.Get<VehicleUpgradeConfigStorage>();
        foreach (var vehicle in Application.Get<VehicleConfigStorage>().AvailableVehicleConfigs)
        {
            var name = vehicle.ConfigId.GetJsonPropertyName();
            var levels = upgrades.GetMaxLevel(vehicle.ConfigId);
            if (levels == 0)
                yield return $"{name}: it has no levels in vehicle_upgrade.json";

            for (var level = 2; level <= levels; level++)
            {
                if (Application.Get<VehicleUpgradeRequirementsStorage>().GetConfig(vehicle.Rarity, level) == null)
                    yield return $"{name}: level {level} has no price in vehicle_upgrade_requirement.json";
            }

            if (AbilityConfigStorage.GetAbilityConfig(vehicle.AbilityIdentifier) == null)
                yield return $"{name}: its ability {vehicle.AbilityIdentifier} is not in ability.json";

            if (vehicle.AmmoPerCascade > 1 && vehicle.ShotMode != ShotConfig.Mode.Burst)
                yield return $"{name}: only bursts have several projectiles at once";

            if (!Application.Get<IOModeConfigStorage>().GetKeys().Contains(vehicle.ConfigId))
                yield return $"{name}: no wave can bring it, because io_mode.json lacks its health and damage";

            if (Application.Get<VehicleTalentsConfigStorage>().GetConfig(vehicle.ConfigId) is not { } talents)
                yield return $"{name}: it has no talents";
            else if (talents.TalentsMap.Values.FirstOrDefault(IsUseless) is { } useless)
                yield return $"{name}: talent {useless.Id} does nothing";
        }
    }

    // A node without a type is a junction, which takes no points.
    private static bool IsUseless(TalentNodeConfig talent) =>
        talent.Type != TalentType.Undefined && (talent.Count < 1 || talent.Value <= 0);

    /// <summary>
    /// Checks the trophy road with its rewards and modes, and that a battle's trophies and gold fit their network fields.
    /// </summary>
    private static IEnumerable<string> Progress()
    {
        var play = PlayConfigStorage.ConfigModel;
        for (var i = 0; i < play.TrophyRoad.Count; i++)
        {
            var reward = play.TrophyRoad[i];
            var name = $"trophy road, level {i + 2}";
            if (reward.Required > short.MaxValue || (i > 0 && reward.Required <= play.TrophyRoad[i - 1].Required))
                yield return $"{name}: {reward.Required} trophies don't follow on those before";

            if (reward.Type == TrophyRoadConfig.RewardType.Vehicle && !play.AvailableVehicles.Contains(reward.VehicleId))
                yield return $"{name}: nobody can have {reward.VehicleId}";

            if (reward.Type == TrophyRoadConfig.RewardType.Gold && i > 30) // a profile has room for 31 steps
                yield return $"{name}: profiles can't remember that its gold is claimed";
        }

        var rewarded = play.TrophyRoad.Where(reward => reward.Type == TrophyRoadConfig.RewardType.Vehicle);
        foreach (var vehicle in play.AvailableVehicles.Except(rewarded.Select(reward => reward.VehicleId).Append(play.DefaultVehicle)))
            yield return $"{vehicle.GetJsonPropertyName()}: the trophy road never unlocks it";

        var modes = play.TrophyRoad.FindAll(reward => reward.Type == TrophyRoadConfig.RewardType.GameMode);
        foreach (var locked in play.GameModesRequirements.Where(requirement => requirement.IsTrophyRoad))
        {
            if (!modes.Exists(reward => reward.GameMode == locked.Mode))
                yield return $"{locked.Mode.GetJsonPropertyName()}: the trophy road never unlocks it";
        }

        var waves = GameConfigStorage.ConfigModel.BattleIO;
        if (waves.GoldForKillsInWave.Values.Max() * waves.EnemiesCount.Values.Max() > byte.MaxValue)
            yield return "battle_io: one wave can bring more gold than the results hold";
    }

    /// <summary>Checks that every mode the lobby offers is playable: the named sections of game.json and the rotation.</summary>
    private static IEnumerable<string> Modes(ShippedContent content)
    {
        var sections = content.Entries("game.json");
        var playable = new HashSet<(GameMode, MapConfig.Identifier)>();
        foreach (var mode in Enum.GetValues<GameMode>())
        {
            if (sections[mode.GetJsonPropertyName()] is not JObject section || section["name"] == null)
                continue;

            var maps = section["maps"]?.ToObject<List<MapConfig.Identifier>>() ?? [];
            if (maps.Count == 0)
                yield return $"{mode.GetJsonPropertyName()}: the mode has no map";

            foreach (var map in maps)
            {
                playable.Add((mode, map));
                if (!MapChecks.Suits(mode, Application.Get<MapConfigStorage>().GetConfig(map)))
                    yield return $"{mode.GetJsonPropertyName()}: {map.GetJsonPropertyName()} has nothing for this mode";
            }
        }

        foreach (var rotation in PlayConfigStorage.ConfigModel.AvailableRotations)
        {
            if (!playable.Contains((rotation.Mode, rotation.Map)))
                yield return $"rotation: {rotation.Mode.GetJsonPropertyName()} isn't played on {rotation.Map.GetJsonPropertyName()}";
        }
    }

    private static IEnumerable<string> Names<T>(T except) where T : struct, Enum =>
        Enum.GetValues<T>().Where(value => !value.Equals(except)).Select(value => value.GetJsonPropertyName());

    private static HashSet<string> PeerSlots(string text) => [.. Place().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"^\[[a-z]+_\w+\]$")]
    private static partial Regex TextKey();

    [GeneratedRegex(@"\{\d")]
    private static partial Regex Place();
}
