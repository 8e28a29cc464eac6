/*
 * Describes one piece of gear as plain data: its id, texts, rarity, slot and weight, the bonuses
 * it gives and the vehicles it fits. Nothing is computed or checked here, so code that applies a
 * piece has to interpret the types and values itself. The bonus blocks and the restriction are
 * null when the JSON leaves them out, while the lists inside the blocks start empty. The layout
 * resembles CommanderConfig, but the nested types are separate and differ in members and JSON
 * names.
 */
using System.Runtime.Serialization;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

/// <summary>A piece of gear: two stat bonuses, a perk and a passive effect.</summary>
[Serializable]
[JsonType("gear_config")]
public sealed partial class GearConfig
{
    /// <summary>
    /// Identifies the piece; DictionaryKey marks it in place of a JSON property name.
    /// </summary>
    [DictionaryKey]
    public Identifier ConfigId { get; set; }

    [JsonProperty("name")]
    public string? Name { get; set; }

    [JsonProperty("description")]
    public string? Description { get; set; }

    /// <summary>
    /// Undefined when the JSON has no rarity.
    /// </summary>
    [JsonProperty("rarity")]
    public RarityType Rarity { get; set; }

    /// <summary>
    /// Body when the JSON has no slot, so a forgotten slot can't be told from a real body piece.
    /// </summary>
    [JsonProperty("slot")]
    public SlotType Slot { get; set; }

    [JsonProperty("weight")]
    public int Weight { get; set; }

    /// <summary>
    /// Null without a block in the JSON, which is distinct from a block whose type is Universal.
    /// </summary>
    [JsonProperty("restriction")]
    public Restriction? UsageRestriction { get; set; }

    /// <summary>
    /// Independent of the second bonus: either can be null, and nothing here stops both from having
    /// the same type.
    /// </summary>
    [JsonProperty("imp_base_1")]
    public BaseImprovement? PrimaryBaseImprovement { get; set; }

    [JsonProperty("imp_base_2")]
    public BaseImprovement? SecondaryBaseImprovement { get; set; }

    [JsonProperty("imp_perk")]
    public PerkImprovement? Perk { get; set; }

    [JsonProperty("imp_passive")]
    public PassiveImprovement? Passive { get; set; }

    /// <summary>
    /// One stat and its amount. The amount has no range here, and 0 is what a missing value reads
    /// as.
    /// </summary>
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

            /// <summary>
            /// Has no counterpart among the commanders' base improvements, which end at Health.
            /// </summary>
            [EnumMember(Value = "ability")]
            Ability = 4,
        }
    }

    /// <summary>
    /// Holds a single value that doesn't depend on a level, unlike the passive effect with its list
    /// of values.
    /// </summary>
    [Serializable]
    public sealed class PerkImprovement
    {
        /// <summary>
        /// Without a type in the JSON this is FastReload, the member with value 0.
        /// </summary>
        [JsonProperty("type")]
        public Type ImprovementType { get; set; }

        [JsonProperty("value")]
        public float Value { get; set; }

        [JsonProperty("description")]
        public string? Description { get; set; }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "fast_reload")]
            FastReload = 0,

            [EnumMember(Value = "fast_regeneration")]
            FastRegeneration = 1,

            [EnumMember(Value = "spawn_ability_power")]
            SpawnAbilityPower = 2,

            [EnumMember(Value = "ammo_explosion")]
            AmmoExplosion = 3,

            [EnumMember(Value = "increased_regeneration")]
            IncreasedRegeneration = 4,

            [EnumMember(Value = "increased_ability_range")]
            IncreasedAbilityRange = 5,

            [EnumMember(Value = "increased_ability_damage")]
            IncreasedAbilityDamage = 6,

            [EnumMember(Value = "increased_ammunition")]
            IncreasedAmmunition = 7,

            [EnumMember(Value = "ammo_after_ability")]
            AmmoAfterAbility = 8,
        }
    }

    /// <summary>
    /// An effect whose strength is listed by level, with one condition, cooldown and duration
    /// shared by all levels.
    /// </summary>
    [Serializable]
    public sealed class PassiveImprovement
    {
        /// <summary>
        /// Without a type in the JSON this is AmmoStun, the member with value 0.
        /// </summary>
        [JsonProperty("type")]
        public Type ImprovementType { get; set; }

        [JsonProperty("description")]
        public string? Description { get; set; }

        [JsonProperty("value_description")]
        public string? ValueDescription { get; set; }

        /// <summary>
        /// Each entry names its own level, so look entries up by Level and not by index: a list
        /// with only levels 1 and 5 has level 5 at index 1. Neither order nor unique levels are
        /// enforced here.
        /// </summary>
        [JsonProperty("values")]
        public List<ValueModel> Values { get; set; } = [];

        /// <summary>
        /// A bare number without a unit; it is 0 if the JSON has none.
        /// </summary>
        [JsonProperty("condition")]
        public float Condition { get; set; }

        /// <summary>Cooldown in seconds.</summary>
        [JsonProperty("cooldown")]
        public float Cooldown { get; set; }

        /// <summary>Duration in seconds.</summary>
        [JsonProperty("duration")]
        public float Duration { get; set; }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "ammo_stun")]
            AmmoStun = 0,

            [EnumMember(Value = "increased_speed_low_health")]
            IncreasedSpeedLowHealth = 1,

            [EnumMember(Value = "increased_speed_after_ability")]
            IncreasedSpeedAfterAbility = 2,

            [EnumMember(Value = "increased_first_ammo_damage")]
            IncreasedFirstAmmoDamage = 3,

            [EnumMember(Value = "no_ammo_hp_restore")]
            NoAmmoHpRestore = 4,

            [EnumMember(Value = "increased_damage_after_ability")]
            IncreasedDamageAfterAbility = 5,
        }

        [Serializable]
        public sealed class ValueModel
        {
            [JsonProperty("level")]
            public int Level { get; set; }

            [JsonProperty("value")]
            public float Value { get; set; }
        }
    }

    /// <summary>Which vehicles the gear fits into.</summary>
    [Serializable]
    public sealed class Restriction
    {
        /// <summary>
        /// Decides which of the two lists counts. A block without a type is Universal, the member
        /// with value 0.
        /// </summary>
        [JsonProperty("restriction_type")]
        public Type RestrictionType { get; set; }

        /// <summary>
        /// Goes with ByVehicleType. Empty rather than null when the JSON leaves it out, so it can
        /// be searched without a check.
        /// </summary>
        [JsonProperty("vehicle_types")]
        public List<VehicleConfig.VehicleType> VehicleTypes { get; set; } = [];

        /// <summary>
        /// Goes with ByVehicleId, and also starts empty.
        /// </summary>
        [JsonProperty("vehicle_ids")]
        public List<VehicleConfig.Identifier> VehicleIds { get; set; } = [];

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "universal")]
            Universal = 0,

            /// <summary>
            /// The JSON name differs from the commanders' "by_vehicleType", so a restriction can't
            /// be copied from one config to the other unchanged.
            /// </summary>
            [EnumMember(Value = "by_type")]
            ByVehicleType = 1,

            [EnumMember(Value = "by_vehicle")]
            ByVehicleId = 2,
        }
    }
}
