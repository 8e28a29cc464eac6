using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>The way in which a gun or an ability is aimed.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum AimType
{
    [EnumMember(Value = "undefined")]
    Undefined = -1,

    [EnumMember(Value = "direction")]
    Direction = 0,

    [EnumMember(Value = "position")]
    Position = 1,

    [EnumMember(Value = "multiposition")]
    Multiposition = 2,

    [EnumMember(Value = "cone")]
    Cone = 3,

    [EnumMember(Value = "frustumcone")]
    FrustumCone = 4,

    [EnumMember(Value = "empty")]
    Empty = 5,

    [EnumMember(Value = "multidirection")]
    Multidirection = 6,

    [EnumMember(Value = "dynamic")]
    Dynamic = 7,
}
