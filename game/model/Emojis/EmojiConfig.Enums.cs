/*
 * Lists the kinds that an Emoji's Type can take, with the EnumMember strings as their names in
 * JSON.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Emojis;

public partial class EmojiConfig
{
    /// <summary>The meaning of an emoji.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum EmojiType : short
    {
        /// <summary>
        /// Not the default value: an Emoji whose JSON has no type keeps 0, which is Attack.
        /// </summary>
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "attack")]
        Attack = 0,

        [EnumMember(Value = "defend")]
        Defend = 1,

        [EnumMember(Value = "like")]
        Like = 2,

        [EnumMember(Value = "rage")]
        Rage = 3,

        [EnumMember(Value = "cry")]
        Cry = 4,

        [EnumMember(Value = "laugh")]
        Laugh = 5,
    }
}
