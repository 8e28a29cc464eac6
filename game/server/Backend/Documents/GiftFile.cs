using Grimtread.Model.Messages;
using Grimtread.Server.Contracts;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Grimtread.Server.Backend.Documents;

/// <summary>The gifts that the operator offers. The file is reread when it changes; a broken one leaves the last list in force.</summary>
public sealed class GiftFile(string path)
{
    private DateTime _writeTime;
    private List<Entry> _entries = [];

    public IReadOnlyList<Entry> Read()
    {
        var writeTime = File.GetLastWriteTimeUtc(path);
        if (writeTime == _writeTime)
            return _entries;

        _writeTime = writeTime;
        try
        {
            _entries = File.Exists(path) ? JsonConvert.DeserializeObject<List<Entry>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            InformManager.ReportError($"gifts :: {path} can't be read: {exception.Message}");
        }

        return _entries;
    }

    /// <param name="UserId">The only user who may claim the gift; null offers it to every player once.</param>
    /// <param name="Gift">A <see cref="Model.Rewards.Gift"/> as JSON.</param>
    public sealed record Entry(
        [property: JsonProperty("token", Required = Required.Always)] string Token,
        [property: JsonProperty("user_id")] int? UserId,
        [property: JsonProperty("time")] long Time,
        [property: JsonProperty("gift", Required = Required.Always)] JObject Gift)
    {
        public DocumentGiftParam ToParam() =>
            new() { Token = { Value = Token }, Time = { Value = Time }, Data = { Value = Gift.ToString(Formatting.None) } };
    }
}
