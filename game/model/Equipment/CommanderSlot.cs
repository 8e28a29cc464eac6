using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

/// <summary>A player's commander, or the parts collected for it so far. The configs that it returns are copies.</summary>
[Serializable]
[JsonType("commander_slot")]
public sealed class CommanderSlot
{
    [JsonProperty("commander")]
    public CommanderConfig.Identifier CommanderConfigId { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }

    /// <summary>The level; 0 while the player has only parts.</summary>
    [JsonProperty("level")]
    public int Level { get; set; }

    /// <summary>The upgrade to the next level, or null at the last.</summary>
    [JsonIgnore]
    public CommanderUpgradeConfig? UpgradeConfig => CommanderUpgradeConfigStorage.Instance.GetConfig(CommanderConfigId, Level + 1);

    [JsonIgnore]
    public bool IsMaxLevel => UpgradeConfig == null;

    /// <summary>Whether at most one level is left.</summary>
    [JsonIgnore]
    public bool IsPreMaxLevel => CommanderUpgradeConfigStorage.Instance.GetConfig(CommanderConfigId, Level + 2) == null;

    /// <summary>Returns the cost of upgrading a commander from a level, or null.</summary>
    public static CommanderUpgradeRequirements? GetUpgradeRequirements(
        CommanderConfig.Identifier commanderConfigId, int level, UserCategory userCategory) =>
        Application.Get<CommanderConfigStorage>(userCategory)?.GetConfig(commanderConfigId) is { } commander
            ? CommanderUpgradeRequirementsStorage.Instance.GetConfig(commander.Rarity, level + 1)
            : null;

    public CommanderUpgradeRequirements? UpgradeRequirements(UserCategory category) =>
        GetUpgradeRequirements(CommanderConfigId, Level, category);

    /// <summary>Whether the player has enough parts for all remaining levels.</summary>
    public bool IsFullOfParts(UserCategory category)
    {
        var needed = 0;
        for (var level = Level; GetUpgradeRequirements(CommanderConfigId, level, category) is { } step; level++)
            needed += step.PartsCount;

        return PartsCount >= needed;
    }

    public CommanderConfig? CurrentLevelConfig(UserCategory category) => ConfigAt(Level, category);

    public CommanderConfig? GetNextLevelConfig(UserCategory category) => ConfigAt(Level + 1, category);

    private CommanderConfig? ConfigAt(int level, UserCategory category)
    {
        var commander = Application.Get<CommanderConfigStorage>(category)?.GetCopyOfConfig(CommanderConfigId);
        if (level > 0)
            CommanderUpgradeConfigStorage.Instance.GetConfig(CommanderConfigId, level).Upgrade(commander);

        return commander;
    }
}
