using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;

namespace Grimtread.Server.Storage;

/// <summary>
/// Keeps only what a player's rewards and statistics depend on: the user ids of a battle's participants, and a few fields of the player's
/// own entry, where a value that this release doesn't have is an error. The rest, mostly vehicle configurations, takes some 40 KB. Earlier
/// releases have stored it, and it is skipped.
/// </summary>
public sealed class ResultOpponentConverter(int userId) : JsonConverter<BattleOpponent>
{
    private static readonly JsonSerializer Strict = JsonSerializer.Create(JsonSettings.StrictSettings);

    /// <summary>Returns the settings for a stored document of which only this player's part matters.</summary>
    public static JsonSerializerSettings CreateSettings(int userId) => new(JsonSettings.AutoSettings)
    {
        Converters = [new ResultOpponentConverter(userId), .. JsonSettings.AutoSettings.Converters],
    };

    public override BattleOpponent? ReadJson(
        JsonReader reader, Type objectType, BattleOpponent? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        Strict.Deserialize<Fields>(reader) is not { } fields ? null
        : fields.UserId != userId ? new BattleOpponent { UserId = fields.UserId }
        : new BattleOpponent
        {
            UserId = userId,
            VehicleIdentifier = Read<VehicleConfig.Identifier>(fields.VehicleIdentifier),
            BotDifficulty = Read<BotConfig.BotDifficulty.Level>(fields.BotDifficulty),
            TeamMode = Read<TeamMode>(fields.TeamMode),
        };

    public override void WriteJson(JsonWriter writer, BattleOpponent? value, JsonSerializer serializer)
    {
        var fields = new Fields { UserId = value!.UserId };
        if (value.UserId == userId)
        {
            fields.VehicleIdentifier = JToken.FromObject(value.VehicleIdentifier, Strict);
            fields.BotDifficulty = JToken.FromObject(value.BotDifficulty, Strict);
            fields.TeamMode = JToken.FromObject(value.TeamMode, Strict);
        }

        Strict.Serialize(writer, fields);
    }

    private static T Read<T>(JToken? value)
        where T : struct, Enum => value == null ? default : value.ToObject<T>(Strict);

    [JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
    private sealed class Fields
    {
        [JsonProperty("custom_player_identifier")] public int UserId { get; set; }
        [JsonProperty("vehicle_identifier")] public JToken? VehicleIdentifier { get; set; }
        [JsonProperty("bot_difficulty")] public JToken? BotDifficulty { get; set; }
        [JsonProperty("team_mode")] public JToken? TeamMode { get; set; }
    }
}
