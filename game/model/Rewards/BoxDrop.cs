/*
 * Holds the weighted tables from which the random items of a box are made. BoxConfig returns the
 * slots and the categories for a league; a slot draws a size and a type, and a category carrying
 * the same pair creates the item in GetItem. The two draws do not influence each other, so any
 * size in a slot can meet any type in it. The classes here do not do the matching: Size and
 * DropType on a category are what it is matched by.
 */
using System.Runtime.Serialization;
using Grimtread.Model.Chance;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Rewards;

/// <summary>The drop tables of boxes: each slot rolls a size and a type, and the matching category then generates the item.</summary>
public static class BoxDrop
{
    /// <summary>
    /// Small is the zero value, so it is both the size of an entry whose JSON gives none and the
    /// fallback of GetDropSize.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum DropSize
    {
        [EnumMember(Value = "s")]
        Small = 0,

        [EnumMember(Value = "m")]
        Medium = 1,

        [EnumMember(Value = "l")]
        Large = 2,

        [EnumMember(Value = "xl")]
        ExtraLarge = 3,

        [EnumMember(Value = "b")]
        Bonus = 4,
    }

    /// <summary>
    /// Finer than BoxItemType for parts: Vehicle, Gear and Commander are rolled separately but all
    /// produce a PartBoxItem.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum DropType
    {
        [EnumMember(Value = "nothing")]
        Nothing = 0,

        [EnumMember(Value = "soft")]
        SoftCurrency = 1,

        [EnumMember(Value = "hard")]
        HardCurrency = 2,

        [EnumMember(Value = "vehicle")]
        Vehicle = 3,

        [EnumMember(Value = "gear")]
        Gear = 4,

        [EnumMember(Value = "commander")]
        Commander = 5,
    }

    /// <summary>
    /// The weights of sizes and of types are separate lists, so a weight counts only against the
    /// others in its own list.
    /// </summary>
    [Serializable]
    public sealed class Slot
    {
        [JsonProperty("sizes")]
        public Size[] DropSizes { get; set; } = [];

        [JsonProperty("types")]
        public Type[] DropTypes { get; set; } = [];

        /// <summary>
        /// If nothing is drawn, the size falls back to Small, so the caller gets a usable size
        /// without a null check.
        /// </summary>
        public DropSize GetDropSize() => DropSizes.Draw(size => size.Weight)?.DropSize ?? DropSize.Small;

        /// <summary>Rolls a drop type, among those that still have something to give.</summary>
        public DropType GetDropType(bool isVehicleAvailable, bool isGearAvailable, bool isCommanderAvailable)
        {
            // Filtering before the draw takes the weight of an unavailable type out of the total,
            // so the remaining types share its chance. With Vehicle 1, Gear 1 and SoftCurrency 2
            // and no vehicle available, the draw sees a total of 3 instead of 4. Currencies and
            // Nothing pass whatever the flags say.
            var candidates = Array.FindAll(DropTypes, type => type.DropType switch
            {
                DropType.Vehicle => isVehicleAvailable,
                DropType.Gear => isGearAvailable,
                DropType.Commander => isCommanderAvailable,
                _ => true,
            });
            // A null draw falls through to the log entry and Nothing, so the caller gets a valid
            // type instead of an exception.
            if (candidates.Draw(type => type.Weight) is { } drawn)
                return drawn.DropType;

            Log.Error("box drop slot :: no available category to drop");
            return DropType.Nothing;
        }

        [Serializable]
        public sealed class Size
        {
            [JsonProperty("size")]
            public DropSize DropSize { get; set; }

            [JsonProperty("weight")]
            public float Weight { get; set; }
        }

        [Serializable]
        public sealed class Type
        {
            [JsonProperty("type")]
            public DropType DropType { get; set; }

            [JsonProperty("weight")]
            public float Weight { get; set; }
        }
    }

    /// <summary>The item generators for a slot.</summary>
    public static class Category
    {
        /// <summary>
        /// A category's type is fixed by its class and kept out of the JSON, while its size is
        /// configured, so one class can serve several sizes with different amounts.
        /// </summary>
        [Serializable]
        public abstract class Base
        {
            [JsonProperty("size")]
            public DropSize DropSize { get; set; }

            [JsonIgnore]
            public abstract DropType DropType { get; }

            /// <summary>Generates an item with a random amount, or returns null.</summary>
            public abstract BoxItem? GetItem();
        }

        /// <summary>Amounts from the minimum up to, but not including, the maximum.</summary>
        [Serializable]
        public abstract class BaseAmount : Base
        {
            [JsonProperty("min")]
            public int AmountMin { get; set; }

            [JsonProperty("max")]
            public int AmountMax { get; set; }

            /// <summary>
            /// The subclass supplies the kind of item through CreateItem, and the amount is rolled
            /// here for all of them. A minimum of 10 and a maximum of 20 give 10 to 19, so a fixed
            /// amount of 5 is configured as 5 and 6.
            /// </summary>
            public override BoxItem GetItem()
            {
                var item = CreateItem();
                item.Amount = Random.Instance.Range(AmountMin, AmountMax);
                return item;
            }

            /// <summary>
            /// Must return a new item on each call, because GetItem writes the rolled amount into
            /// it.
            /// </summary>
            protected abstract BoxItem CreateItem();
        }

        [Serializable]
        [JsonType("nothing")]
        public sealed class Nothing : Base
        {
            public override DropType DropType => DropType.Nothing;

            /// <summary>
            /// Null is a regular outcome here, not an error, so code that calls GetItem through
            /// Base has to expect it.
            /// </summary>
            public override BoxItem? GetItem() => null;
        }

        [Serializable]
        [JsonType("soft_currency")]
        public sealed class SoftCurrency : BaseAmount
        {
            public override DropType DropType => DropType.SoftCurrency;

            protected override BoxItem CreateItem() => new SoftCurrencyBoxItem();
        }

        [Serializable]
        [JsonType("hard_currency")]
        public sealed class HardCurrency : BaseAmount
        {
            public override DropType DropType => DropType.HardCurrency;

            protected override BoxItem CreateItem() => new HardCurrencyBoxItem();
        }

        [Serializable]
        [JsonType("vehicle")]
        public sealed class Vehicle : BaseAmount
        {
            public override DropType DropType => DropType.Vehicle;

            [JsonProperty("config")]
            public VehicleConfig.Identifier VehicleConfigId { get; set; }

            /// <summary>
            /// Makes a PartBoxItem whether or not the player has the vehicle; none of the
            /// categories creates a NewPartBoxItem.
            /// </summary>
            protected override BoxItem CreateItem() => new PartBoxItem { Part = new VehiclePart { VehicleConfigId = VehicleConfigId } };
        }

        [Serializable]
        [JsonType("gear")]
        public sealed class Gear : BaseAmount
        {
            public override DropType DropType => DropType.Gear;

            [JsonProperty("config")]
            public GearConfig.Identifier GearConfigId { get; set; }

            protected override BoxItem CreateItem() => new PartBoxItem { Part = new GearPart { GearConfigId = GearConfigId } };
        }

        [Serializable]
        [JsonType("commander")]
        public sealed class Commander : BaseAmount
        {
            public override DropType DropType => DropType.Commander;

            [JsonProperty("config")]
            public CommanderConfig.Identifier CommanderConfigId { get; set; }

            protected override BoxItem CreateItem() =>
                new PartBoxItem { Part = new CommanderPart { CommanderConfigId = CommanderConfigId } };
        }
    }
}
