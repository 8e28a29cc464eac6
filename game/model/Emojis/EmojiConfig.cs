using Newtonsoft.Json;
using Vek.Core.Configuration;

namespace Grimtread.Model.Emojis;

/// <summary>The emojis that players can show above their vehicles.</summary>
[Serializable]
public sealed partial class EmojiConfig
{
    [JsonProperty("emojis")]
    public List<Emoji> Emojis { get; set; } =
    [
        Default(1, "attack", EmojiType.Attack, isVisibleForEnemy: false),
        Default(2, "like", EmojiType.Like, isVisibleForEnemy: true),
        Default(3, "laugh", EmojiType.Laugh, isVisibleForEnemy: true),
        Default(4, "cry", EmojiType.Cry, isVisibleForEnemy: true),
        Default(5, "rage", EmojiType.Rage, isVisibleForEnemy: true),
        Default(6, "defend", EmojiType.Defend, isVisibleForEnemy: false),
    ];

    /// <summary>Ids of the emojis that every player has.</summary>
    [JsonProperty("default_emojis")]
    public List<int> DefaultEmojis { get; set; } = [1, 2, 3, 4, 5, 6];

    private static Emoji Default(int id, string name, EmojiType type, bool isVisibleForEnemy) =>
        new() { Id = id, Name = name, Type = type, LifeTime = 2000, IsVisibleForEnemy = isVisibleForEnemy };

    /// <summary>One emoji. Times are in milliseconds.</summary>
    [Serializable]
    public sealed class Emoji
    {
        [JsonProperty("id")]
        public int Id { get; set; }

        /// <summary>The name of its sprite.</summary>
        [JsonProperty("name")]
        public string? Name { get; set; }

        [JsonProperty("type")]
        public EmojiType Type { get; set; }

        [JsonProperty("life_time")]
        public int LifeTime { get; set; }

        /// <summary>Cooldown in milliseconds until the next emoji can be shown.</summary>
        [JsonProperty("recall_time")]
        public int RecallTime { get; set; }

        [JsonProperty("is_visible_for_enemy")]
        public bool IsVisibleForEnemy { get; set; }
    }
}

public sealed class EmojiConfigStorage : SyncSingleConfigStorage<EmojiConfig>
{
    /// <summary>Returns the emoji with this id, or null.</summary>
    public EmojiConfig.Emoji? GetConfig(int id) => GetConfig()?.Emojis.Find(emoji => emoji.Id == id);
}
