/*
 * Names the bot difficulties as a scale for config entries to refer to. BotDifficulty.Defaults
 * supplies settings for Level1 to Level5, IOTutorial and IO, but none for the training levels.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Bots;

public partial class BotConfig
{
    public partial class BotDifficulty
    {
        /// <summary>The difficulties, from easiest to hardest; the last two are for the wave mode.</summary>
        [JsonConverter(typeof(EnumNameConverter))]
        public enum Level
        {
            /// <summary>
            /// As the zero value, this is what a BotMatchmakingProbability without a difficulty
            /// gets, whereas a new BotDifficulty starts at Level1.
            /// </summary>
            [EnumMember(Value = "training_1")]
            Training1 = 0,

            [EnumMember(Value = "training_2")]
            Training2 = 1,

            [EnumMember(Value = "training_3")]
            Training3 = 2,

            [EnumMember(Value = "level_1")]
            Level1 = 3,

            [EnumMember(Value = "level_2")]
            Level2 = 4,

            [EnumMember(Value = "level_3")]
            Level3 = 5,

            [EnumMember(Value = "level_4")]
            Level4 = 6,

            [EnumMember(Value = "level_5")]
            Level5 = 7,

            [EnumMember(Value = "io_tutorial")]
            IOTutorial = 8,

            [EnumMember(Value = "io")]
            IO = 9,
        }
    }
}
