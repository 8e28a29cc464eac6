using System.ComponentModel;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model;

/// <summary>Which servers a process belongs to: those of the players, or those of the developers.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum Environment
{
    [EnumMember(Value = "beta"), Description("beta")]
    Beta = 0,

    [EnumMember(Value = "development"), Description("development")]
    Development = 1,
}

/// <summary>The two places of an environment: while one serves, the other can be renewed.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum Deployment
{
    [EnumMember(Value = "a"), Description("a")]
    A = 0,

    [EnumMember(Value = "b"), Description("b")]
    B = 1,
}
