using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model;

/// <summary>The size of the party that queues for a battle together.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum TeamMode : byte
{
    [EnumMember(Value = "undefined")]
    Undefined = 0,

    [EnumMember(Value = "single")]
    Single = 1,

    [EnumMember(Value = "couple")]
    Couple = 2,

    [EnumMember(Value = "triple")]
    Triple = 4,
}
