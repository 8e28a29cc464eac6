using Newtonsoft.Json;

namespace Grimtread.Model.Loading;

/// <summary>
/// The text of a config file with its origin and version. Only the JSON structure is checked here; the storage validates the content.
/// </summary>
/// <param name="origin">The source's name, for the log.</param>
public sealed class ConfigCopy(string origin, string text, int version)
{
    public string Origin { get; } = origin;

    public string Text { get; } = text;

    public int Version { get; } = version;

    /// <summary>
    /// Why the text is not a config file, for instance because it is truncated or a server's error page; null if it is valid.
    /// </summary>
    public string? Fault { get; } = FindFault(text);

    private static string? FindFault(string text)
    {
        var isWhole = false;
        var hasData = false;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            while (reader.Read())
            {
                isWhole = reader is { Depth: 0, TokenType: JsonToken.EndObject };
                hasData |= reader is { Depth: 1, TokenType: JsonToken.StartObject, Path: "data" };
            }
        }
        catch (JsonException exception)
        {
            return exception.Message;
        }

        return !isWhole ? "it is not a complete JSON object" : !hasData ? "it has no \"data\"" : null;
    }
}
