/*
 * Supplies the ids and rarities of commanders, from which the upgrade storages also build their
 * keys.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

public partial class CommanderConfig
{
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier
    {
        /// <summary>
        /// CommanderUpgradeConfigStorage.GenerateConfigs skips this value, so it gets no upgrade
        /// steps.
        /// </summary>
        [EnumMember(Value = "none")]
        Undefined = 0,

        [EnumMember(Value = "Commander_US_1")]
        CommanderUS1 = 1,

        [EnumMember(Value = "Commander_US_2")]
        CommanderUS2 = 2,

        [EnumMember(Value = "Commander_RU_1")]
        CommanderRU1 = 3,

        [EnumMember(Value = "Commander_RU_2")]
        CommanderRU2 = 4,
    }

    /// <summary>
    /// Regular is 0, so a config without a rarity counts as regular. GenerateConfigs in
    /// CommanderUpgradeRequirementsStorage walks all values, so a new one gets ten steps.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum RarityType
    {
        [EnumMember(Value = "regular")]
        Regular = 0,

        [EnumMember(Value = "improved")]
        Improved = 1,

        [EnumMember(Value = "signature")]
        Signature = 2,
    }
}
