using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Leagues;

/// <summary>The kinds of content that a league unlocks.</summary>
public static class LeagueUnlock
{
    public enum Type
    {
        Vehicle = 0,
        Gear = 1,
        Commander = 2,
    }

    [Serializable]
    public abstract class Base
    {
        [JsonProperty("unlock_type")]
        public abstract Type Type { get; }

        public virtual bool IsUnlockFor(VehicleConfig.Identifier vehicle) => false;

        public virtual bool IsUnlockFor(GearConfig.Identifier gear) => false;

        public virtual bool IsUnlockFor(CommanderConfig.Identifier commander) => false;
    }

    [Serializable]
    [JsonType("league_unlock_vehicle")]
    public sealed class Vehicle : Base
    {
        public override Type Type => Type.Vehicle;

        [JsonProperty("vehicle_config")]
        public VehicleConfig.Identifier VehicleConfigId { get; set; }

        public override bool IsUnlockFor(VehicleConfig.Identifier vehicle) => vehicle == VehicleConfigId;
    }

    [Serializable]
    [JsonType("league_unlock_gear")]
    public sealed class Gear : Base
    {
        public override Type Type => Type.Gear;

        [JsonProperty("gear_config")]
        public GearConfig.Identifier GearConfigId { get; set; }

        public override bool IsUnlockFor(GearConfig.Identifier gear) => gear == GearConfigId;
    }

    [Serializable]
    [JsonType("league_unlock_commander")]
    public sealed class Commander : Base
    {
        public override Type Type => Type.Commander;

        [JsonProperty("commander_config")]
        public CommanderConfig.Identifier CommanderConfigId { get; set; }

        public override bool IsUnlockFor(CommanderConfig.Identifier commander) => commander == CommanderConfigId;
    }
}
