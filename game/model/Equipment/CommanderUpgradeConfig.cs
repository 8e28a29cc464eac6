using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Equipment;

/// <summary>One upgrade step of a commander. It has no values: it only marks that the level exists.</summary>
[Serializable]
[JsonType("commander_upgrade_config")]
public sealed class CommanderUpgradeConfig;

/// <summary>The price of one upgrade step for all commanders of one rarity.</summary>
[Serializable]
[JsonType("commander_upgrade_requirement_config")]
public sealed class CommanderUpgradeRequirements
{
    [JsonProperty("cost")]
    public int Cost { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }
}

public static class CommanderUpgradeConfigExtentions
{
    /// <summary>Does nothing, since a step has no values.</summary>
    public static void Upgrade(this CommanderUpgradeConfig? upgrade, CommanderConfig? commander)
    {
    }
}

public sealed class CommanderUpgradeConfigStorage : SyncDictionaryConfigStorage<string, CommanderUpgradeConfig>
{
    public static readonly CommanderUpgradeConfigStorage Instance = new();

    public static string GetConfigKey(CommanderConfig.Identifier commanderId, int level) =>
        $"{commanderId.GetJsonPropertyName()}_level_{level}";

    public CommanderUpgradeConfig? GetConfig(CommanderConfig.Identifier commanderId, int toLevel) =>
        GetConfig(GetConfigKey(commanderId, toLevel));

    /// <summary>Fills the storage with ten steps per commander, and logs it as a template for the config file.</summary>
    public void GenerateConfigs()
    {
        Clear();
        foreach (var commanderId in Enum.GetValues<CommanderConfig.Identifier>().Where(id => id != CommanderConfig.Identifier.Undefined))
        {
            for (var level = 1; level <= 10; level++)
                Replace(GetConfigKey(commanderId, level), new CommanderUpgradeConfig());
        }

        Log.Error(Dump());
    }
}

public sealed class CommanderUpgradeRequirementsStorage : SyncDictionaryConfigStorage<string, CommanderUpgradeRequirements>
{
    public static readonly CommanderUpgradeRequirementsStorage Instance = new();

    public static string GetConfigKey(CommanderConfig.RarityType rarity, int level) => $"{rarity.GetJsonPropertyName()}_level_{level}";

    public CommanderUpgradeRequirements? GetConfig(CommanderConfig.RarityType rarity, int toLevel) =>
        GetConfig(GetConfigKey(rarity, toLevel));

    /// <summary>Fills the storage with ten steps per rarity, and logs it as a template for the config file.</summary>
    public void GenerateConfigs()
    {
        Clear();
        foreach (var rarity in Enum.GetValues<CommanderConfig.RarityType>())
        {
            for (var level = 1; level <= 10; level++)
            {
                var step = new CommanderUpgradeRequirements { Cost = 200 + 50 * level, PartsCount = 5 + 5 * level };
                Replace(GetConfigKey(rarity, level), step);
            }
        }

        Log.Error(Dump());
    }
}
