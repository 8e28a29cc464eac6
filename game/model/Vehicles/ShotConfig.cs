using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>The enums that describe a vehicle's main gun.</summary>
public static class ShotConfig
{
    /// <summary>The kind of a shot: how it looks and sounds.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier : short
    {
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "fire_medium")]
        Medium = 0,

        [EnumMember(Value = "fire_heavy")]
        Heavy = 1,

        [EnumMember(Value = "fire_artillery")]
        Artillery = 2,

        [EnumMember(Value = "fire_rocket")]
        Rocket = 3,

        [EnumMember(Value = "fire_flame")]
        Flame = 4,

        [EnumMember(Value = "fire_light")]
        Light = 5,

        [EnumMember(Value = "fire_superheavy")]
        SuperHeavy = 6,

        [EnumMember(Value = "fire_destroyer")]
        Destroyer = 7,

        [EnumMember(Value = "fire_buck")]
        Buck = 8,

        [EnumMember(Value = "fire_torpedo")]
        Torpedo = 9,
    }

    /// <summary>A gun's fire mode.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Mode : short
    {
        [EnumMember(Value = "fire_single")]
        Single = 0,

        [EnumMember(Value = "fire_burst")]
        Burst = 1,

        [EnumMember(Value = "fire_auto")]
        Auto = 2,
    }
}
