using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Modifiers;

/// <summary>Base entity config of a game modifier's items and areas.</summary>
[Serializable]
public class BaseGameModifierConfig : BaseEntityConfig
{
    public override int EntityConfigId { get; set; }
}

/// <summary>
/// Configs of what game modifiers add to a battle: items, areas and NPC vehicles. The map decides where they spawn. Times are in seconds,
/// distances in units of the battle plane.
/// </summary>
public static class GameModifierConfig
{
    /// <summary>An item that affects the vehicle that takes it.</summary>
    [Serializable]
    public abstract class Item : BaseGameModifierConfig
    {
        [JsonProperty("radius")]
        public float Radius { get; set; } = 2;

        /// <summary>Seconds that a vehicle must stay within the radius to take the item.</summary>
        [JsonProperty("assign_time")]
        public float AssignTime { get; set; }

        /// <summary>Seconds from taking the item until its effect starts.</summary>
        [JsonProperty("activation_time")]
        public float ActivationTime { get; set; }

        [JsonProperty("duration_time")]
        public float DurationTime { get; set; } = 5;
    }

    [Serializable]
    [JsonType("item_acceleration")]
    public sealed class Acceleration : Item
    {
        public override int EntityConfigId { get; set; } = 4;

        [JsonProperty("acceleration_factor")]
        public float AccelerationFactor { get; set; } = 5;
    }

    [Serializable]
    [JsonType("item_charging")]
    public sealed class Charging : Item
    {
        public override int EntityConfigId { get; set; } = 5;

        [JsonProperty("charge_period")]
        public float ChargePeriod { get; set; } = 1;

        /// <summary>Fraction of the ability's required power, 0 to 1.</summary>
        [JsonProperty("charge_percent")]
        public float ChargePercent { get; set; } = 0.3f;
    }

    [Serializable]
    [JsonType("item_healing")]
    public sealed class Healing : Item
    {
        public override int EntityConfigId { get; set; } = 6;

        [JsonProperty("heal_period")]
        public float HealPeriod { get; set; } = 1;

        [JsonProperty("heal_amount")]
        public int HealAmount { get; set; } = 1000;
    }

    [Serializable]
    [JsonType("item_rage")]
    public sealed class Rage : Item
    {
        public override int EntityConfigId { get; set; } = 7;

        [JsonProperty("health_multiplier")]
        public float HealthMultiplier { get; set; } = 1.5f;

        [JsonProperty("damage_multiplier")]
        public float DamageMultiplier { get; set; } = 1.5f;

        [JsonProperty("speed_multiplier")]
        public float SpeedMultiplier { get; set; } = 1.5f;

        [JsonProperty("reload_speed_multiplier")]
        public float ReloadSpeedMultiplier { get; set; } = 1.5f;
    }

    /// <summary>An area that affects the vehicles in it, for a limited time.</summary>
    [Serializable]
    public abstract class Area : BaseGameModifierConfig
    {
        [JsonProperty("radius")]
        public float Radius { get; set; } = 2;

        [JsonProperty("duration_time")]
        public float DurationTime { get; set; } = 15;

        /// <summary>Seconds between two applications of the effect.</summary>
        [JsonProperty("activation_period")]
        public float ActivationPeriod { get; set; } = 2;
    }

    [Serializable]
    [JsonType("area_bombardment")]
    public sealed class AreaBombardment : Area
    {
        [JsonProperty("damage_amount")]
        public int DamageAmount { get; set; } = 500;
    }

    [Serializable]
    [JsonType("area_healing")]
    public sealed class AreaHealing : Area
    {
        [JsonProperty("heal_amount")]
        public int HealAmount { get; set; } = 500;
    }

    [Serializable]
    [JsonType("area_acceleration")]
    public sealed class AreaAcceleration : Area
    {
        [JsonProperty("acceleration_factor")]
        public float AccelerationFactor { get; set; } = 5;
    }

    /// <summary>An NPC vehicle.</summary>
    [Serializable]
    public sealed class Npc
    {
        [JsonProperty("vehicle_identifier")]
        public VehicleConfig.Identifier VehicleIdentifier { get; set; }

        [JsonProperty("team_index")]
        public byte TeamIndex { get; set; }

        [JsonProperty("health_modification_factor")]
        public float HealthModificationFactor { get; set; } = 1;

        [JsonProperty("life_timestamp")]
        public long LifeTimestamp { get; set; }

        [JsonProperty("capacity")]
        public int Capacity { get; set; }
    }

    [Serializable]
    [JsonType("npc_boss")]
    public sealed class NpcBoss
    {
        [JsonProperty("summon_after_start_timestamp")]
        public long SummonAfterStartTimestamp { get; set; }

        [JsonProperty("summon_after_death_timestamp")]
        public long SummonAfterDeathTimestamp { get; set; }

        [JsonProperty("boss")]
        public Npc? Boss { get; set; }
    }

    [Serializable]
    [JsonType("npc_assistant")]
    public sealed class NpcAssistant
    {
        [JsonProperty("summon_item_required")]
        public int SummonItemRequired { get; set; }

        [JsonProperty("summon_item_enlargement")]
        public int SummonItemEnlargement { get; set; }

        [JsonProperty("assistants")]
        public List<Npc> Assistants { get; set; } = [];
    }
}
