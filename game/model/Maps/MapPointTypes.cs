using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Maps;

/// <summary>The layout of a map's minimap.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum MinimapType : byte
{
    [EnumMember(Value = "classic_05_sectors")]
    Classic05Sectors = 0,

    [EnumMember(Value = "tutorial_02_sectors")]
    Tutorial02Sectors = 1,
}

/// <summary>The kind of object on a chest point: a destructible chest, or a respawning pick-up.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum ChestType : byte
{
    [EnumMember(Value = "chest")]
    Chest = 1,

    [EnumMember(Value = "booster")]
    Booster = 2,
}

/// <summary>The kinds of item that a vehicle can pick up.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum CollectableType : byte
{
    [EnumMember(Value = "booster")]
    Booster = 1,

    [EnumMember(Value = "health")]
    Health = 2,

    [EnumMember(Value = "points")]
    Points = 3,
}
