using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using System.Runtime.Serialization;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

public partial class MissionConfig
{
    /// <summary>A mission's objective and its target values.</summary>
    [Serializable]
    [JsonType("objective_description")]
    public sealed class ObjectiveDescription
    {
        [JsonProperty("args")]
        private List<Arg> _args = [];

        [JsonProperty("counting")]
        public CountingType Counting { get; set; }

        [JsonProperty("type")]
        public Type CurrentType { get; set; }

        /// <summary>Targets are rounded down to a multiple of 10 to this power.</summary>
        [JsonProperty("rounding_digits")]
        public int RoundingDigits { get; set; }

        public int GetArgsCount() => _args.Count;

        /// <summary>Returns the parameter set at an index, or null if that is out of range.</summary>
        public Arg? GetArg(int index) => _args.ElementAtOrDefault(index);

        public void AddToArgs(Arg arg) => _args.Add(arg);

        public void AddRangeToArgs(IEnumerable<Arg> args) => _args.AddRange(args);

        /// <summary>Selects one of two ways to describe the mission to the player.</summary>
        [JsonConverter(typeof(EnumNameConverter))]
        public enum CountingType
        {
            [EnumMember(Value = "local")]
            Local = 0,

            [EnumMember(Value = "global")]
            Global = 1,
        }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "undefined")]
            Undefined = 0,

            [EnumMember(Value = "kill")]
            Kill = 1,

            [EnumMember(Value = "deal_damage")]
            DealDamage = 2,

            [EnumMember(Value = "win")]
            Win = 3,

            [EnumMember(Value = "get_metal")]
            GetMetal = 4,

            [EnumMember(Value = "get_power")]
            GetPower = 5,

            [EnumMember(Value = "regular_box_open")]
            RegularBoxOpen = 6,

            [EnumMember(Value = "premium_box_open")]
            PremiumBoxOpen = 7,

            [EnumMember(Value = "get_trophies")]
            GetTrophies = 8,

            [EnumMember(Value = "get_vehicle_upgrade")]
            GetVehicleUpgrade = 9,

            [EnumMember(Value = "get_gear_upgrade")]
            GetGearUpgrade = 10,

            [EnumMember(Value = "select_gear")]
            SelectGear = 11,

            [EnumMember(Value = "use_ability")]
            UseAbility = 12,

            [EnumMember(Value = "first_blood")]
            FirstBlood = 13,

            [EnumMember(Value = "multi_kill")]
            MultiKill = 14,

            [EnumMember(Value = "complete_missions")]
            CompleteMissions = 15,
        }

        [JsonConverter(typeof(EnumNameConverter))]
        public enum DifficultyType
        {
            [EnumMember(Value = "hard")]
            Hard = 0,

            [EnumMember(Value = "medium")]
            Medium = 1,

            [EnumMember(Value = "easy")]
            Easy = 2,
        }

        /// <summary>A mission's parameters for one league and difficulty.</summary>
        [Serializable]
        public sealed class Arg
        {
            [JsonProperty("arg_id")]
            public int ArgId { get; set; }

            /// <summary>Range of the target count.</summary>
            [JsonProperty("target_value_range")]
            public Range<int> TargetValueRange { get; set; }

            [JsonProperty("league")]
            public int League { get; set; }

            [JsonProperty("difficulty")]
            public DifficultyType Difficulty { get; set; }

            /// <summary>Fallback if the reward can't be given and there is no soft currency fallback.</summary>
            [JsonProperty("hard_currency_amount")]
            public int HardCurrencyAmount { get; set; }

            /// <summary>Fallback if the reward can't be given.</summary>
            [JsonProperty("soft_currency_amount")]
            public int SoftCurrencyAmount { get; set; }

            [JsonProperty("reward_amount")]
            public Range<int> RewardAmount { get; set; }

            [JsonProperty("reward_rarity")]
            public VehicleConfig.RarityType RewardRarity { get; set; }
        }
    }
}
