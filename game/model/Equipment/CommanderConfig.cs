/*
 * Describes one commander as plain data: its id, rarity, two optional stat bonuses, a perk, a
 * passive effect and a limit on vehicles. Nothing is computed here. CommanderConfigStorage keeps
 * the configs by id and groups them by rarity, and CommanderSlot hands out copies for a player's
 * level. The improvements and the restriction are null when the JSON has no block for them, so
 * code that reads them has to check.
 */
using System.Runtime.Serialization;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

/// <summary>A commander and the bonuses that it gives a vehicle.</summary>
[Serializable]
[JsonType("commander_config")]
public sealed partial class CommanderConfig
{
    /// <summary>
    /// The key under which CommanderConfigStorage holds the config, and part of each upgrade step's
    /// key.
    /// </summary>
    [DictionaryKey]
    public Identifier ConfigId { get; set; }

    [JsonProperty("name")]
    public string? Name { get; set; }

    /// <summary>
    /// Decides the upgrade price together with the level: a commander at level 2 looks up its
    /// rarity with level 3, so commanders of one rarity pay the same.
    /// </summary>
    [JsonProperty("rarity")]
    public RarityType Rarity { get; set; }

    [JsonProperty("restriction")]
    public Restriction? UsageRestriction { get; set; }

    [JsonProperty("imp_base_1")]
    public BaseImprovement? PrimaryBaseImprovement { get; set; }

    [JsonProperty("imp_base_2")]
    public BaseImprovement? SecondaryBaseImprovement { get; set; }

    [JsonProperty("imp_perk")]
    public PerkImprovement? PrimaryPerkImprovement { get; set; }

    [JsonProperty("imp_passive")]
    public PassiveImprovement? PrimaryPassiveImprovement { get; set; }

    [Serializable]
    public sealed class BaseImprovement
    {
        [JsonProperty("type")]
        public Type ImprovementType { get; set; }

        [JsonProperty("value")]
        public float Value { get; set; }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "damage")]
            Damage = 0,

            [EnumMember(Value = "speed")]
            Speed = 1,

            [EnumMember(Value = "range")]
            Range = 2,

            [EnumMember(Value = "health")]
            Health = 3,
        }
    }

    [Serializable]
    public sealed class PerkImprovement
    {
        /// <summary>
        /// Null, not empty, when the JSON has no values.
        /// </summary>
        [JsonProperty("values")]
        public float[]? Values { get; set; }

        [JsonProperty("triger")]
        public float TrigerValue { get; set; }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "nuclear_explosion")]
            MakeNuclearExplosionWhenDie = 0,
        }
    }

    [Serializable]
    public sealed class PassiveImprovement
    {
        [JsonProperty("values")]
        public float[]? Values { get; set; }

        public enum Type
        {
            DecreaseDamage = 0,
        }
    }

    /// <summary>Which vehicles the commander may command.</summary>
    [Serializable]
    public sealed class Restriction
    {
        /// <summary>
        /// A restriction block without a type keeps 0, which is Universal.
        /// </summary>
        [JsonProperty("restriction_type")]
        public Type RestrictionType { get; set; }

        /// <summary>
        /// Matters for ByVehicleType; its value alone doesn't show whether the JSON set it, so
        /// check RestrictionType first.
        /// </summary>
        [JsonProperty("vehicle_type")]
        public VehicleConfig.VehicleType VehicleType { get; set; }

        /// <summary>
        /// A single vehicle, whereas a gear restriction holds a list.
        /// </summary>
        [JsonProperty("vehicle_id")]
        public VehicleConfig.Identifier VehicleId { get; set; }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "universal")]
            Universal = 0,

            [EnumMember(Value = "by_vehicleType")]
            ByVehicleType = 1,

            [EnumMember(Value = "by_vehicle")]
            ByVehicle = 2,
        }
    }
}
