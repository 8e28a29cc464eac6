/*
 * Selects which props OutskirtsProps.Scatter lays out, and gives each value a lower-case
 * serialized name, so changing such a string affects existing JSON that uses it.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Client.Art.Terrain;

/// <summary>The landscape beyond a map's border.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum OutskirtsType
{
    [EnumMember(Value = "woods")]
    Woods = 0,

    [EnumMember(Value = "camp")]
    Camp = 1,

    [EnumMember(Value = "desert")]
    Desert = 2,

    [EnumMember(Value = "farmland")]
    Farmland = 3,

    [EnumMember(Value = "island")]
    Island = 4,

    [EnumMember(Value = "harbour")]
    Harbour = 5,
}
