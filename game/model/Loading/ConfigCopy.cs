using Newtonsoft.Json;

namespace Grimtread.Model.Loading;

/// <summary>The text of a configuration file, looked at from outside: whether its content makes sense is for the storage to say.</summary>
/// <param name="origin">What the log calls it.</param>
internal sealed class ConfigCopy(string origin, string text, int version)
{
    public string Origin { get; } = origin;

    public string Text { get; } = text;

    public int Version { get; } = version;

    /// <summary>Why this is no configuration file: it is cut off, say, or some server's page about an error. Null when it is one.</summary>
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
        catch (JsonException failure)
        {
            return failure.Message;
        }

        return !isWhole ? "it is no whole JSON object" : !hasData ? "it has no \"data\"" : null;
    }
}
