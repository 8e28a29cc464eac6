using Newtonsoft.Json;
using Vek.Core.Logging;

namespace Grimtread.Server.Contracts;

/// <summary>
/// The version of a saved profile, which keeps a save from overwriting a newer one. It travels as the first member of the profile's JSON
/// object and is read apart from the rest, so it survives a damaged or reset profile.
/// </summary>
public sealed record SaveStamp
{
    private const string Prefix = "{\"save_stamp\":";

    /// <summary>A random id of the login that saves.</summary>
    [JsonProperty("writer")]
    public string Writer { get; init; } = string.Empty;

    /// <summary>The revision that the writer loaded.</summary>
    [JsonProperty("base")]
    public long Base { get; init; }

    [JsonProperty("revision")]
    public long Revision { get; init; }

    /// <summary>Whether this is the writer's last save, because the player has left the lobby server.</summary>
    [JsonProperty("is_final")]
    public bool IsFinal { get; init; }

    /// <summary>The <see cref="ResultKey"/>s of the battle results that the writer has applied to the profile.</summary>
    [JsonProperty("applied_results")]
    public IReadOnlyList<string> AppliedResults { get; init; } = [];

    /// <summary>
    /// Splits a text from <see cref="AttachTo"/> into stamp and document. A text without a readable stamp is returned whole, with a null
    /// stamp.
    /// </summary>
    public static (SaveStamp? Stamp, string Document) Split(string text)
    {
        // The stamp is a flat object, and none of its strings contains a brace.
        var end = text.StartsWith(Prefix, StringComparison.Ordinal) ? text.IndexOf('}') + 1 : 0;
        if (end == 0)
            return (null, text);
        try
        {
            var stamp = JsonConvert.DeserializeObject<SaveStamp>(text[Prefix.Length..end]);
            return (stamp, string.Concat("{", text.AsSpan(end).TrimStart(',')));
        }
        catch (JsonException exception)
        {
            Log.Error("profile :: unreadable save stamp, " + exception.Message);
            return (null, text);
        }
    }

    /// <summary>Returns the profile's JSON text with this stamp as its first member.</summary>
    public string AttachTo(string document)
    {
        var members = document.StartsWith('{') ? document[1..] : document;
        return Prefix + JsonConvert.SerializeObject(this) + (members == "}" ? string.Empty : ",") + members;
    }
}
