using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;

namespace Grimtread.Server.Storage;

/// <summary>
/// Reads only what a player's rewards and statistics depend on: the user ids of a stored result's participants, and a few fields of the
/// player's own entry, where a value that this release doesn't have is an error. The rest, mostly vehicle configurations, makes up the bulk
/// of the text and is skipped.
/// </summary>
public sealed class ResultOpponentConverter(int userId) : JsonConverter<BattleOpponent>
{
    private static readonly JsonSerializer Strict = JsonSerializer.Create(JsonSettings.StrictSettings);

    public override bool CanWrite => false;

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

    public override void WriteJson(JsonWriter writer, BattleOpponent? value, JsonSerializer serializer) =>
        throw new NotSupportedException();

    private static T Read<T>(JToken? value)
        where T : struct, Enum => value == null ? default : value.ToObject<T>(Strict);

    private sealed class Fields
    {
        [JsonProperty("custom_player_identifier")] public int UserId { get; set; }
        [JsonProperty("vehicle_identifier")] public JToken? VehicleIdentifier { get; set; }
        [JsonProperty("bot_difficulty")] public JToken? BotDifficulty { get; set; }
        [JsonProperty("team_mode")] public JToken? TeamMode { get; set; }
    }
}
