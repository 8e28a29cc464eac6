/*
 * Defines the family of reward descriptions, one class for each value of Type, that configurations
 * such as SocialPopupConfig refer to through Base. The classes only describe a reward; code that
 * handles one branches on Type or IsBox and then reads the members of the concrete class. Labels
 * come from three sources: boxes and box items ask BoxConfigExtensions, rarity and complete
 * rewards serialize their rarity or identifier, and a battle mode has an empty label.
 */
using System.Runtime.Serialization;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>The rewards that missions, championships and leagues offer. The lobby turns one into items when it is claimed.</summary>
public static class GameRewardItem
{
    /// <summary>
    /// These names are independent of the JsonType names on the classes: ReferencedBox is
    /// "preset_box" here but "referenced_box" on its class, so one cannot be derived from the
    /// other.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Type
    {
        [EnumMember(Value = "box_item")]
        BoxItem = 0,

        [EnumMember(Value = "custom_box")]
        CustomBox = 1,

        [EnumMember(Value = "preset_box")]
        ReferencedBox = 2,

        [EnumMember(Value = "battle_mode")]
        BattleMode = 3,

        [EnumMember(Value = "rarity_vehicle_item")]
        RarityVehicleItem = 4,

        [EnumMember(Value = "rarity_gear_item")]
        RarityGearItem = 5,

        [EnumMember(Value = "complete_vehicle_part")]
        CompleteVehiclePart = 6,

        [EnumMember(Value = "complete_gear_part")]
        CompleteGearPart = 7,
    }

    /// <summary>
    /// True for two classes with different contents: CustomBox carries its items, while
    /// ReferencedBox has only a box type. A caller still has to tell them apart to get at a box.
    /// </summary>
    public static bool IsBox(this Base item) => item.Type is Type.CustomBox or Type.ReferencedBox;

    [Serializable]
    public abstract class Base
    {
        /// <summary>
        /// The property and the enum share a name; in the overrides, C# resolves Type.BoxItem and
        /// the like to the enum member.
        /// </summary>
        [JsonIgnore]
        public abstract Type Type { get; }

        /// <summary>Returns the localization key of the reward's name.</summary>
        public abstract string GetNameLabel();
    }

    /// <summary>A reward of one box item.</summary>
    [Serializable]
    [JsonType("box_item")]
    public sealed class BoxItem : Base
    {
        public override Type Type => Type.BoxItem;

        /// <summary>
        /// The namespace prefix is needed because the plain name BoxItem means the enclosing reward
        /// class here.
        /// </summary>
        [JsonProperty("reward_item")]
        public Rewards.BoxItem? RewardBoxItem { get; set; }

        /// <summary>
        /// A missing item gives an empty label, but an item without a label of its own, such as a
        /// premium token, throws.
        /// </summary>
        public override string GetNameLabel() => RewardBoxItem?.Type.GetBoxItemNameLabel() ?? string.Empty;
    }

    /// <summary>A box with predefined items.</summary>
    [Serializable]
    [JsonType("custom_box")]
    public sealed class CustomBox : Base
    {
        public override Type Type => Type.CustomBox;

        [JsonProperty("reward_box")]
        public Box? RewardBox { get; set; }

        /// <summary>
        /// Only a missing box gives an empty label; a box of type Undefined, FirstMissionRegular or
        /// DailyDeals throws.
        /// </summary>
        public override string GetNameLabel() => RewardBox?.BoxType.GetBoxNameLabel() ?? string.Empty;
    }

    /// <summary>A regular box of a given type.</summary>
    [Serializable]
    [JsonType("referenced_box")]
    public sealed class ReferencedBox : Base
    {
        public override Type Type => Type.ReferencedBox;

        [JsonProperty("reward_box_type")]
        public BoxType BoxType { get; set; }

        /// <summary>
        /// The type cannot be null, so there is no empty label here: a reward whose JSON omits the
        /// type has Undefined, and this throws.
        /// </summary>
        public override string GetNameLabel() => BoxType.GetBoxNameLabel();
    }

    /// <summary>Unlocks a game mode.</summary>
    [Serializable]
    [JsonType("battle_mode_reward")]
    public sealed class BattleModeReward : Base
    {
        public override Type Type => Type.BattleMode;

        [JsonProperty("battle_mode")]
        public GameMode BattleMode { get; set; }

        public override string GetNameLabel() => string.Empty;
    }

    /// <summary>Parts of any item of a given rarity.</summary>
    [Serializable]
    public abstract class RarityPartBase : Base
    {
        [JsonProperty("amount")]
        public int Amount { get; set; }

        /// <summary>
        /// Typed as Enum so that the shared label code can serialize vehicle and gear rarities,
        /// which are different enums. Subclasses store the rarity in their own typed property and
        /// return it here.
        /// </summary>
        [JsonIgnore]
        public abstract Enum RarityType { get; }

        /// <summary>
        /// The result is JSON text, so a rarity that is written as a string keeps its quotation
        /// marks.
        /// </summary>
        public override string GetNameLabel() => JsonConvert.SerializeObject(RarityType);
    }

    [Serializable]
    [JsonType("rarity_vehicle_item")]
    public sealed class RarityVehiclePart : RarityPartBase
    {
        public override Type Type => Type.RarityVehicleItem;

        [JsonProperty("rarity")]
        public VehicleConfig.RarityType Rarity { get; set; }

        public override Enum RarityType => Rarity;
    }

    [Serializable]
    [JsonType("rarity_gear_item")]
    public sealed class RarityGearPart : RarityPartBase
    {
        public override Type Type => Type.RarityGearItem;

        [JsonProperty("rarity")]
        public GearConfig.RarityType Rarity { get; set; }

        public override Enum RarityType => Rarity;
    }

    /// <summary>A reward of a whole vehicle.</summary>
    [Serializable]
    [JsonType("complete_vehicle_part")]
    public sealed class CompleteVehiclePart : Base
    {
        public override Type Type => Type.CompleteVehiclePart;

        [JsonProperty("identifier")]
        public VehicleConfig.Identifier Identifier { get; set; }

        /// <summary>
        /// Stays 1 if the JSON gives no level; an explicit 0 is kept as it is.
        /// </summary>
        [JsonProperty("level")]
        public int Level { get; set; } = 1;

        /// <summary>
        /// Serialized in the same way as the rarity labels, so this is the identifier's JSON form
        /// and not a bracketed localization key.
        /// </summary>
        public override string GetNameLabel() => JsonConvert.SerializeObject(Identifier);
    }

    /// <summary>A reward of a whole piece of gear.</summary>
    [Serializable]
    [JsonType("complete_gear_part")]
    public sealed class CompleteGearPart : Base
    {
        public override Type Type => Type.CompleteGearPart;

        [JsonProperty("identifier")]
        public GearConfig.Identifier Identifier { get; set; }

        [JsonProperty("level")]
        public int Level { get; set; } = 1;

        public override string GetNameLabel() => JsonConvert.SerializeObject(Identifier);
    }
}
