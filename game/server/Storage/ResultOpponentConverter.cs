using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Server.Storage;

/// <summary>
/// Reads only those fields of a stored result's participants that rewards and statistics depend on. The rest, mostly vehicle
/// configurations, makes up the bulk of the text and is skipped. A vehicle that this release doesn't have is an error.
/// </summary>
public sealed class ResultOpponentConverter : JsonConverter<BattleOpponent>
{
    private static readonly JsonSerializer Strict = JsonSerializer.Create(JsonSettings.StrictSettings);

    public override bool CanWrite => false;

    public override BattleOpponent? ReadJson(
        JsonReader reader, Type objectType, BattleOpponent? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        Strict.Deserialize<Fields>(reader) is not { } fields ? null : new BattleOpponent
        {
            UserId = fields.UserId,
            VehicleIdentifier = fields.VehicleIdentifier,
            BotDifficulty = fields.BotDifficulty,
            TeamMode = fields.TeamMode,
        };

    public override void WriteJson(JsonWriter writer, BattleOpponent? value, JsonSerializer serializer) =>
        throw new NotSupportedException();

    private sealed class Fields
    {
        [JsonProperty("custom_player_identifier")] public int UserId { get; set; }
        [JsonProperty("vehicle_identifier")] public VehicleConfig.Identifier VehicleIdentifier { get; set; }
        [JsonProperty("bot_difficulty")] public BotConfig.BotDifficulty.Level BotDifficulty { get; set; }
        [JsonProperty("team_mode")] public TeamMode TeamMode { get; set; }
    }
}
