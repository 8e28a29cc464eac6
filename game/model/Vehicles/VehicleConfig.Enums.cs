using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

public partial class VehicleConfig
{
    /// <summary>The vehicle models.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier : short
    {
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "vehicle_tank_heavy_01")]
        TankHeavy01 = 0,

        [EnumMember(Value = "vehicle_tank_heavy_02")]
        TankHeavy02 = 1,

        [EnumMember(Value = "vehicle_arty_01")]
        Arty01 = 2,

        [EnumMember(Value = "vehicle_tank_medium_02")]
        TankMedium02 = 3,

        [EnumMember(Value = "vehicle_tank_medium_01")]
        TankMedium01 = 4,

        [EnumMember(Value = "vehicle_arty_02")]
        Arty02 = 5,

        [EnumMember(Value = "vehicle_mlrs")]
        MLRS = 6,

        [EnumMember(Value = "vehicle_tank_fire")]
        TankFire = 7,

        [EnumMember(Value = "vehicle_jeep_machine_gun")]
        JeepMachineGun = 8,

        [EnumMember(Value = "vehicle_tank_light_02")]
        TankLight02 = 9,

        [EnumMember(Value = "vehicle_boss")]
        Boss = 10,

        [EnumMember(Value = "vehicle_sniper")]
        Sniper = 11,

        [EnumMember(Value = "vehicle_anti_aircraft")]
        AntiAircraft = 12,

        [EnumMember(Value = "vehicle_tank_acid")]
        TankAcid = 13,

        [EnumMember(Value = "vehicle_jeep_rocket")]
        JeepRocket = 14,

        [EnumMember(Value = "vehicle_tank_light_03")]
        TankLight03 = 15,

        [EnumMember(Value = "vehicle_jeep_jumper")]
        JeepJumper = 16,

        [EnumMember(Value = "vehicle_electric")]
        Electric = 17,

        [EnumMember(Value = "vehicle_heavy_03")]
        TankHeavy03 = 18,

        [EnumMember(Value = "vehicle_tank_heavy_04")]
        TankHeavy04 = 19,
    }

    /// <summary>A vehicle's rarity, which decides its upgrade costs.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum RarityType
    {
        [EnumMember(Value = "undefined")]
        Undefined = 0,

        [EnumMember(Value = "none")]
        None = 1,

        [EnumMember(Value = "common")]
        Common = 2,

        [EnumMember(Value = "rare")]
        Rare = 3,

        [EnumMember(Value = "epic")]
        Epic = 4,

        [EnumMember(Value = "legendary")]
        Legendary = 5,
    }

    /// <summary>The vehicle classes.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum VehicleType : short
    {
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "cannon_light")]
        CannonLight = 0,

        [EnumMember(Value = "cannon_medium")]
        CannonMedium = 1,

        [EnumMember(Value = "cannon_heavy")]
        CannonHeavy = 2,

        [EnumMember(Value = "fireflame")]
        Fireflame = 3,

        [EnumMember(Value = "sniper")]
        Sniper = 4,

        [EnumMember(Value = "artillery")]
        Artillery = 5,

        [EnumMember(Value = "mlrs")]
        MLRS = 6,

        [EnumMember(Value = "rocket")]
        Rocket = 7,

        [EnumMember(Value = "x-tank")]
        XTank = 8,
    }

    /// <summary>The kinds of projectile.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum AmmoType : short
    {
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "bullet")]
        Bullet = 0,

        [EnumMember(Value = "grenade")]
        Grenade = 1,

        [EnumMember(Value = "flame")]
        Flame = 2,
    }
}
