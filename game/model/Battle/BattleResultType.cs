/*
 * Lists a player's possible battle outcomes, each with a number and a text name for JSON.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Battle;

/// <summary>The outcome of a battle for one player.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum BattleResultType : short
{
    /// <summary>
    /// Not the enum's default: an unset field holds 0, Victory.
    /// </summary>
    [EnumMember(Value = "undefined")] Undefined = -1,
    [EnumMember(Value = "victory")] Victory = 0,
    [EnumMember(Value = "defeat")] Defeat = 1,
    [EnumMember(Value = "draw")] Draw = 2,
}
