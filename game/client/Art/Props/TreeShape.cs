using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Client.Art.Props;

[JsonConverter(typeof(EnumNameConverter))]
public enum TreeShape
{
    [EnumMember(Value = "broad")]
    Broad = 0,

    [EnumMember(Value = "pine")]
    Pine = 1,

    [EnumMember(Value = "snowy_pine")]
    SnowyPine = 2,

    [EnumMember(Value = "palm")]
    Palm = 3,
}
