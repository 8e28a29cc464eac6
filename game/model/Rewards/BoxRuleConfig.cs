/*
 * Describes the changes made to a rolled box of one type, as settings only. Each rule is a
 * subclass of Base that combines a RuleType, the range of opened boxes in which it is active, and
 * its own arguments. The order of the list matters, because a shuffle placed before a rule that
 * addresses a slot by index changes which item that rule meets. The argument objects and their
 * collections start out empty rather than null, so a rule whose JSON omits them can still be read.
 */
using System.Runtime.Serialization;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>The rules that modify boxes of one type after their random generation.</summary>
[Serializable]
[JsonType("box_rule_config")]
public sealed class BoxRuleConfig
{
    [DictionaryKey]
    public BoxType BoxType { get; set; }

    /// <summary>The rules, applied in order.</summary>
    [JsonProperty("rules")]
    public List<Base> Rules { get; set; } = [];

    /// <summary>
    /// Undefined is -1, so the zero value is PeriodicHappy: a default RuleType means a real rule,
    /// not an unset one.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum RuleType : short
    {
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "periodic_happy")]
        PeriodicHappy = 0,

        [EnumMember(Value = "new_part")]
        NewPart = 1,

        [EnumMember(Value = "shuffle_items")]
        ShuffleItems = 2,
    }

    [Serializable]
    public abstract class Base
    {
        /// <summary>
        /// Tells which subclass a rule is, and so which arguments it carries; the class fixes it,
        /// so it is not stored.
        /// </summary>
        [JsonIgnore]
        public abstract RuleType Type { get; }

        /// <summary>The rule applies while the number of boxes of this type that the player has opened is in this range.</summary>
        [JsonProperty("active_range")]
        public Range<int> ActiveRange { get; set; }
    }

    /// <summary>Every so many boxes, some slots get a better item.</summary>
    [Serializable]
    [JsonType("periodic_happy_slot")]
    public sealed class PeriodicHappySlot : Base
    {
        public override RuleType Type => RuleType.PeriodicHappy;

        [JsonProperty("period")]
        public int Period { get; set; }

        [JsonProperty("modifier_args")]
        public HappySlotArgs ModifierArgs { get; set; } = new();
    }

    /// <summary>
    /// The count says how many slots are improved, and the weights bear on which ones. The weights
    /// are keyed by slot index instead of listed by position, so a configuration can leave slots
    /// out.
    /// </summary>
    [Serializable]
    public sealed class HappySlotArgs
    {
        [JsonProperty("happy_slots_count")]
        public int HappySlotsCount { get; set; }

        /// <summary>The weights by slot index.</summary>
        [JsonProperty("randomizer_weights")]
        public Dictionary<int, float> RandomizerWeights { get; set; } = [];
    }

    /// <summary>Gives a slot a chance of parts for something that the player doesn't have yet.</summary>
    [Serializable]
    [JsonType("new_part_give_out")]
    public sealed class NewPartGiveOut : Base
    {
        public override RuleType Type => RuleType.NewPart;

        /// <summary>The chance, 0 to 1.</summary>
        [JsonProperty("probability")]
        public float Probability { get; set; }

        /// <summary>
        /// Says which slot and what kind of part the rule is about. An omitted Probability stays 0,
        /// which gives the rule no chance whatever these arguments hold.
        /// </summary>
        [JsonProperty("new_part_give_out_args")]
        public NewPartArgs ModifierNewPartArgs { get; set; } = new();
    }

    /// <summary>
    /// Holds weights at two levels: one list sets vehicles, gear and commanders against each other,
    /// and the other three set the rarities within one of those types against each other. Changing
    /// a rarity weight therefore leaves the balance between the part types alone.
    /// </summary>
    [Serializable]
    public sealed class NewPartArgs
    {
        [JsonProperty("part_type_weighs")]
        public List<RarityPartTypeWeight> PartTypeWeights { get; set; } = [];

        [JsonProperty("vehicle_rarity_weights")]
        public List<VehicleRarityWeight> VehicleRarityWeights { get; set; } = [];

        [JsonProperty("gear_rarity_weights")]
        public List<GearRarityWeight> GearRarityWeights { get; set; } = [];

        [JsonProperty("commander_rarity_weights")]
        public List<CommanderRarityWeight> CommanderRarityWeights { get; set; } = [];

        /// <summary>
        /// Refers to the order of the items at the moment the rule is applied. An omitted index is
        /// 0, the first slot.
        /// </summary>
        [JsonProperty("new_part_slot_index")]
        public int NewPartSlotIndex { get; set; }
    }

    /// <summary>Shuffles the order in which the items are revealed.</summary>
    [Serializable]
    [JsonType("shuffle")]
    public sealed class ShuffleItems : Base
    {
        public override RuleType Type => RuleType.ShuffleItems;

        [JsonProperty("shuffle_items_args")]
        public ShuffleArgs ModifierShuffleArgs { get; set; } = new();
    }

    /// <summary>
    /// If HardCurrency is fixed and the items are silver, gold and a part, gold stays second and
    /// only the other two can trade places. Part and NewPart are separate types, so keeping both in
    /// position takes both entries.
    /// </summary>
    [Serializable]
    public sealed class ShuffleArgs
    {
        /// <summary>The item types that keep their position.</summary>
        [JsonProperty("fixed_item_types")]
        public List<BoxItemType> FixedItemTypes { get; set; } = [];
    }

    [Serializable]
    public abstract class PartWeight
    {
        [JsonProperty("weight")]
        public float Weight { get; set; }
    }

    /// <summary>
    /// Here the part type is what is being weighted, so it is read from the JSON; in the rarity
    /// weights below, the class implies it.
    /// </summary>
    [Serializable]
    [JsonType("rarity_part_type_weight")]
    public sealed class RarityPartTypeWeight : PartWeight
    {
        [JsonProperty("part_type")]
        public Part.Type PartType { get; set; }
    }

    [Serializable]
    [JsonType("vehicle_rarity_weight")]
    public sealed class VehicleRarityWeight : PartWeight
    {
        /// <summary>
        /// Constant for the class, so it is not stored with each entry.
        /// </summary>
        [JsonIgnore]
        public Part.Type PartType => Part.Type.Vehicle;

        [JsonProperty("vehicle_rarity")]
        public VehicleConfig.RarityType VehicleRarity { get; set; }
    }

    [Serializable]
    [JsonType("gear_rarity_weight")]
    public sealed class GearRarityWeight : PartWeight
    {
        [JsonIgnore]
        public Part.Type PartType => Part.Type.Gear;

        [JsonProperty("gear_rarity")]
        public GearConfig.RarityType GearRarity { get; set; }
    }

    [Serializable]
    [JsonType("commander_rarity_weight")]
    public sealed class CommanderRarityWeight : PartWeight
    {
        [JsonIgnore]
        public Part.Type PartType => Part.Type.Commander;

        [JsonProperty("commander_rarity")]
        public CommanderConfig.RarityType CommanderRarity { get; set; }
    }
}
