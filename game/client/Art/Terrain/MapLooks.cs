using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Client.Art.Terrain;

/// <summary>The ground cover between a map's roads.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum GroundType
{
    [EnumMember(Value = "sand")]
    Sand = 0,

    [EnumMember(Value = "grass")]
    Grass = 1,

    [EnumMember(Value = "rubble")]
    Rubble = 2,
}

/// <summary>The appearance of an obstacle. Shots pass over the low ones: sandbags, hedgehogs, tyres and water.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum ObstacleLook
{
    [EnumMember(Value = "undefined")]
    Undefined = 0,

    /// <summary>The border of the map.</summary>
    [EnumMember(Value = "cliff")]
    Cliff = 1,

    [EnumMember(Value = "wall")]
    Wall = 2,

    [EnumMember(Value = "bricks")]
    Bricks = 3,

    [EnumMember(Value = "container")]
    Container = 4,

    [EnumMember(Value = "ruin")]
    Ruin = 5,

    [EnumMember(Value = "rock")]
    Rock = 6,

    [EnumMember(Value = "crates")]
    Crates = 7,

    [EnumMember(Value = "barrels")]
    Barrels = 8,

    [EnumMember(Value = "sandbags")]
    Sandbags = 9,

    [EnumMember(Value = "hedgehog")]
    Hedgehog = 10,

    [EnumMember(Value = "tyres")]
    Tyres = 11,

    [EnumMember(Value = "water")]
    Water = 12,
}
