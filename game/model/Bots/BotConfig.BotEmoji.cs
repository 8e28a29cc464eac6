/*
 * Describes when and with which emojis bots answer events in a battle, as data that
 * Newtonsoft.Json fills over the defaults. The minimum and maximum pairs bound random waits,
 * BehaviourTypeWeights sets how common each temperament is, and the reaction lists name the
 * candidate emojis for each occasion. EmojiReactions depends on the emoji that was seen, while the
 * other lists each serve one kind of event.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;
using static Grimtread.Model.Emojis.EmojiConfig;

namespace Grimtread.Model.Bots;

public partial class BotConfig
{
    /// <summary>
    /// The bots' emoji settings. Times are in seconds; each bot picks a random value between the minimum and the maximum.
    /// </summary>
    [Serializable]
    public sealed class BotEmoji
    {
        /// <summary>
        /// Distinct from BotBattleBehaviourConfig.BehaviourType, which tells kinds of bots apart.
        /// Silent is 0 and therefore the value of a weight entry that names no behaviour.
        /// </summary>
        [JsonConverter(typeof(EnumNameConverter))]
        public enum BehaviourType
        {
            [EnumMember(Value = "silent")]
            Silent = 0,

            [EnumMember(Value = "responsive")]
            Responsive = 1,

            [EnumMember(Value = "talkative")]
            Talkative = 2,
        }

        /// <summary>
        /// Keep each minimum at or below its maximum, because the class neither checks nor reorders
        /// the pair.
        /// </summary>
        [JsonProperty("min_cooldown")]
        public float MinCooldown { get; set; } = 2.5f;

        [JsonProperty("max_cooldown")]
        public float MaxCooldown { get; set; } = 5;

        [JsonProperty("min_shot_delay")]
        public float MinShotDelay { get; set; } = 2;

        [JsonProperty("max_shot_delay")]
        public float MaxShotDelay { get; set; } = 3;

        [JsonProperty("min_reaction_delay")]
        public float MinReactionDelay { get; set; } = 0.5f;

        [JsonProperty("max_reaction_delay")]
        public float MaxReactionDelay { get; set; } = 1.5f;

        /// <summary>The distance within which a bot reacts to another vehicle's emoji.</summary>
        [JsonProperty("reaction_range")]
        public float ReactionRange { get; set; } = 10;

        /// <summary>
        /// The default weights add up to 100, so they read as percentages: 50 silent, 30 responsive
        /// and 20 talkative. Changing one weight alone shifts the share of the others too.
        /// </summary>
        [JsonProperty("behaviour_type_weights")]
        public List<BehaviourTypeWeight> BehaviourTypeWeights { get; set; } =
        [
            new() { BehaviourType = BehaviourType.Silent, Weight = 50 },
            new() { BehaviourType = BehaviourType.Responsive, Weight = 30 },
            new() { BehaviourType = BehaviourType.Talkative, Weight = 20 },
        ];

        /// <summary>The possible replies to each emoji.</summary>
        [JsonProperty("emoji_reactions")]
        public List<Reaction> EmojiReactions { get; set; } =
        [
            new() { EmojiType = EmojiType.Attack, PossibleReactions = [EmojiType.Attack, EmojiType.Like, EmojiType.Rage] },
            new() { EmojiType = EmojiType.Like, PossibleReactions = [EmojiType.Like, EmojiType.Laugh] },
            new() { EmojiType = EmojiType.Laugh, PossibleReactions = [EmojiType.Laugh, EmojiType.Like] },
            new() { EmojiType = EmojiType.Cry, PossibleReactions = [EmojiType.Cry, EmojiType.Rage] },
            new() { EmojiType = EmojiType.Rage, PossibleReactions = [EmojiType.Rage, EmojiType.Cry] },
            new() { EmojiType = EmojiType.Defend, PossibleReactions = [EmojiType.Defend, EmojiType.Like] },
        ];

        [JsonProperty("self_damaged_reactions")]
        public List<EmojiType> SelfDamagedReactions { get; set; } = [EmojiType.Defend, EmojiType.Cry, EmojiType.Laugh, EmojiType.Rage];

        /// <summary>
        /// Matches SelfDamagedReactions without Laugh, so by default a bot may laugh off its own
        /// damage but not a teammate's.
        /// </summary>
        [JsonProperty("teammate_damaged_reactions")]
        public List<EmojiType> TeammateDamagedReactions { get; set; } = [EmojiType.Defend, EmojiType.Cry, EmojiType.Rage];

        [JsonProperty("teammate_destroyed_reactions")]
        public List<EmojiType> TeammateDestroyedReactions { get; set; } = [EmojiType.Cry, EmojiType.Rage];

        [JsonProperty("enemy_destroyed_reactions")]
        public List<EmojiType> EnemyDestroyedReactions { get; set; } = [EmojiType.Laugh, EmojiType.Like];

        [JsonProperty("battle_started_reactions")]
        public List<EmojiType> BattleStartedReactions { get; set; } = [EmojiType.Attack, EmojiType.Like, EmojiType.Rage];

        [Serializable]
        public sealed class BehaviourTypeWeight
        {
            /// <summary>
            /// The property shares its name with the enum. In an initializer such as "BehaviourType
            /// = BehaviourType.Silent", the left side is the property and the right side the enum.
            /// </summary>
            [JsonProperty("behaviour_type")]
            public BehaviourType BehaviourType { get; set; }

            [JsonProperty("weight")]
            public int Weight { get; set; }
        }

        [Serializable]
        public sealed class Reaction
        {
            [JsonProperty("emoji_type")]
            public EmojiType EmojiType { get; set; }

            /// <summary>
            /// Starts empty rather than null, so an entry that omits the key has no candidates but
            /// can still be enumerated.
            /// </summary>
            [JsonProperty("possible_reactions")]
            public List<EmojiType> PossibleReactions { get; set; } = [];
        }
    }
}
