using System.Runtime.Serialization;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

public partial class MissionConfig
{
    /// <summary>Restricts which battles, hits and actions count for a mission.</summary>
    [Serializable]
    public abstract class Condition
    {
        [Flags]
        [JsonConverter(typeof(EnumNameConverter))]
        public enum Type
        {
            [EnumMember(Value = "undefined")]
            Undefined = 0,

            [EnumMember(Value = "hero_vehicle_id")]
            HeroVehicleId = 1,

            [EnumMember(Value = "hero_vehicle_type")]
            HeroVehicleType = 2,

            [EnumMember(Value = "enemy_vehicle_type")]
            EnemyVehicleType = 4,

            [EnumMember(Value = "enemy_vehicle_id")]
            EnemyVehicleId = 8,

            [EnumMember(Value = "damage_way")]
            DamageWay = 16,

            [EnumMember(Value = "target")]
            Target = 32,

            [EnumMember(Value = "game_mode")]
            GameMode = 64,

            [EnumMember(Value = "time")]
            Time = 128,

            [EnumMember(Value = "hero_random_available_vehicle")]
            HeroRandomAvailableVehicle = 256,

            [EnumMember(Value = "hero_random_available_vehicle_type")]
            HeroRandomAvailableVehicleType = 512,

            [EnumMember(Value = "slot_type")]
            SlotType = 1024,

            [EnumMember(Value = "gear_id")]
            GearId = 2048,

            [EnumMember(Value = "die")]
            Die = 4096,
        }

        [JsonIgnore]
        public abstract Type ConditionType { get; }

        /// <summary>Writes the condition's random choices to a new mission, after resetting those of any earlier condition.</summary>
        public virtual void FillData(Mission mission, GenerateMissionInfo info) => SetDefaultConditionData(mission);

        private static VehicleConfig.Identifier AnyVehicleOf(GenerateMissionInfo info) =>
            info.HeroVehicleIds.Count > 0 ? info.HeroVehicleIds.Random() : VehicleConfig.Identifier.Undefined;

        [Serializable]
        public abstract class VehicleIdCondition : Condition
        {
            [JsonProperty("param")]
            public VehicleConfig.Identifier VehicleId { get; set; }
        }

        [Serializable]
        public abstract class VehicleTypeCondition : Condition
        {
            [JsonProperty("param")]
            public VehicleConfig.VehicleType VehicleType { get; set; }
        }

        /// <summary>The player drives this vehicle.</summary>
        [Serializable]
        [JsonType("condition_hero_vehicle_id")]
        public sealed class HeroVehicleId : VehicleIdCondition
        {
            public override Type ConditionType => Type.HeroVehicleId;
        }

        /// <summary>The player drives a vehicle of this class.</summary>
        [Serializable]
        [JsonType("condition_hero_vehicle_type")]
        public sealed class HeroVehicleType : VehicleTypeCondition
        {
            public override Type ConditionType => Type.HeroVehicleType;
        }

        /// <summary>An enemy drives a vehicle of this class.</summary>
        [Serializable]
        [JsonType("condition_enemy_vehicle_type")]
        public sealed class EnemyVehicleType : VehicleTypeCondition
        {
            public override Type ConditionType => Type.EnemyVehicleType;
        }

        /// <summary>An enemy drives this vehicle.</summary>
        [Serializable]
        [JsonType("condition_enemy_vehicle_id")]
        public sealed class EnemyVehicleId : VehicleIdCondition
        {
            public override Type ConditionType => Type.EnemyVehicleId;
        }

        /// <summary>A mission condition on the way in which the damage is dealt.</summary>
        [Serializable]
        [JsonType("condition_damage_way")]
        public sealed class DamageWay : Condition
        {
            public override Type ConditionType => Type.DamageWay;

            [JsonProperty("param")]
            public Way CurrentWay { get; set; }

            [JsonConverter(typeof(EnumNameConverter))]
            public enum Way
            {
                [EnumMember(Value = "any")]
                Any = 0,

                [EnumMember(Value = "ability_only")]
                AbilityOnly = 1,
            }
        }

        /// <summary>A mission condition on the target that is hit or destroyed.</summary>
        [Serializable]
        [JsonType("condition_target")]
        public sealed class Target : Condition
        {
            public override Type ConditionType => Type.Target;

            [JsonProperty("param")]
            public Kind TargetValue { get; set; }

            [JsonConverter(typeof(EnumNameConverter))]
            public enum Kind
            {
                [EnumMember(Value = "any")]
                Any = 0,

                [EnumMember(Value = "radar")]
                Radar = 1,

                [EnumMember(Value = "powerup_box")]
                PowerupBox = 2,
            }
        }

        /// <summary>The battle is of this mode.</summary>
        [Serializable]
        [JsonType("condition_game_mode")]
        public sealed class GameMode : Condition
        {
            public override Type ConditionType => Type.GameMode;

            [JsonProperty("param")]
            public Model.GameMode Mode { get; set; }
        }

        /// <summary>A time condition; it is not evaluated.</summary>
        [Serializable]
        [JsonType("condition_time")]
        public sealed class Time : Condition
        {
            public override Type ConditionType => Type.Time;

            [JsonProperty("param")]
            public float TimeValue { get; set; }
        }

        /// <summary>The player drives a vehicle picked at random from those owned when the mission was generated.</summary>
        [Serializable]
        [JsonType("condition_hero_random_available_vehicle")]
        public sealed class HeroRandomAvailableVehicle : Condition
        {
            public override Type ConditionType => Type.HeroRandomAvailableVehicle;

            public override void FillData(Mission mission, GenerateMissionInfo info)
            {
                base.FillData(mission, info);
                mission.HeroVehicleId = AnyVehicleOf(info);
            }
        }

        /// <summary>
        /// The player drives a vehicle of a class picked at random from the vehicles owned when the mission was generated.
        /// </summary>
        [Serializable]
        [JsonType("condition_hero_random_available_vehicle_type")]
        public sealed class HeroRandomAvailableVehicleType : Condition
        {
            public override Type ConditionType => Type.HeroRandomAvailableVehicleType;

            public override void FillData(Mission mission, GenerateMissionInfo info)
            {
                base.FillData(mission, info);
                if (Application.Get<VehicleConfigStorage>(info.UserCategory).GetConfig(AnyVehicleOf(info)) is { } vehicle)
                    mission.HeroVehicleType = vehicle.Type;
            }
        }

        /// <summary>The slot that gear is fitted into.</summary>
        [Serializable]
        [JsonType("condition_slot_type")]
        public sealed class SlotType : Condition
        {
            public override Type ConditionType => Type.SlotType;

            [JsonProperty("param")]
            public GearConfig.SlotType SlotTypeValue { get; set; }
        }

        /// <summary>The gear that the mission is about.</summary>
        [Serializable]
        [JsonType("condition_gear_id")]
        public sealed class GearId : Condition
        {
            public override Type ConditionType => Type.GearId;

            [JsonProperty("param")]
            public GearConfig.Identifier GearIdValue { get; set; }
        }

        /// <summary>The player dies at most this many times.</summary>
        [Serializable]
        [JsonType("condition_die")]
        public sealed class Die : Condition
        {
            public override Type ConditionType => Type.Die;

            [JsonProperty("param")]
            public int MaxDeathCount { get; set; }
        }
    }
}
