using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Server.Players.Saves;

/// <summary>
/// Reads and writes a profile's document. Entries that only a newer release understands, such as a vehicle that this one doesn't have, are
/// kept out of the model and written back unchanged.
/// </summary>
internal sealed class NewerEntries
{
    /// <summary>The lists that can hold such entries, and the type as which an entry must be readable without an unknown name.</summary>
    private static readonly (string Path, Type Type)[] Lists =
    [
        ("slots.vehicles", typeof(VehicleKey)),
        ("slots.gears", typeof(GearSlot)),
        ("slots.commanders", typeof(CommanderSlot)),
        ("daily_missions.missions", typeof(Mission)),
        ("weekly_missions.missions", typeof(Mission)),
        ("not_claimed_rewards", typeof(Reward)),
        ("social_popups", typeof(SaveModel.SocialPopupInfo)),
        ("rate_game.shown_rate_game_schedule_items", typeof(SaveModel.RateGameResultItem)),
    ];

    private readonly List<(string Path, JToken Entry)> _entries = [];

    private static JsonSerializer Serializer => JsonSerializer.Create(JsonSettings.SharedDocumentSettings);

    public SaveModel Read(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var document = JObject.Load(reader);
        var strict = JsonSerializer.Create(JsonSettings.StrictSettings);
        foreach (var (path, type) in Lists)
        {
            foreach (var entry in document.SelectToken(path) is JArray list ? list.ToList() : [])
            {
                if (IsReadable(entry, type, strict))
                    continue;
                _entries.Add((path, entry));
                entry.Remove();
            }
        }

        return document.ToObject<SaveModel>(Serializer)!;
    }

    public string Write(SaveModel model)
    {
        if (_entries.Count == 0)
            return JsonConvert.SerializeObject(model, Formatting.None, JsonSettings.SharedDocumentSettings);

        var document = JObject.FromObject(model, Serializer);
        foreach (var (path, entry) in _entries)
            ((JArray)document.SelectToken(path)!).Add(entry);
        return document.ToString(Formatting.None);
    }

    private static bool IsReadable(JToken entry, Type type, JsonSerializer strict)
    {
        try
        {
            entry.ToObject(type, strict);
            return true;
        }
        catch (JsonException exception)
        {
            Log.Info("profile :: kept an entry of another release aside: " + exception.Message, 1);
            return false;
        }
    }

    // What is fitted to a vehicle doesn't decide whether the player has it.
    private sealed record VehicleKey([property: JsonProperty("vehicle")] VehicleConfig.Identifier Vehicle);
}
