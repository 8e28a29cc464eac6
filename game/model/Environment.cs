using System.ComponentModel;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model;

/// <summary>The set of servers that a process belongs to: the players' (beta) or the developers'.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum Environment
{
    [EnumMember(Value = "beta"), Description("beta")]
    Beta = 0,

    [EnumMember(Value = "development"), Description("development")]
    Development = 1,
}

/// <summary>The two deployment slots of an environment: while one serves, the other can be updated.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum Deployment
{
    [EnumMember(Value = "a"), Description("a")]
    A = 0,

    [EnumMember(Value = "b"), Description("b")]
    B = 1,
}
