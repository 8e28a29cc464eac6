using Newtonsoft.Json;

namespace Grimtread.Model.Loading;

/// <summary>The text of a configuration file, looked at from outside: whether its content makes sense is for the storage to say.</summary>
internal sealed class ConfigCopy
{
    /// <param name="origin">What the log calls it.</param>
    /// <param name="version">Of the file; none to take what the text itself tells, as saved copies do.</param>
    public ConfigCopy(string origin, string text, int? version = null)
    {
        Origin = origin;
        Text = text;
        Fault = Read(text, out var savedVersion);
        Version = version ?? savedVersion;
    }

    public string Origin { get; }

    public string Text { get; }

    public int Version { get; }

    /// <summary>Why this is no configuration file: it is cut off, say, or some server's page about an error. Null when it is one.</summary>
    public string? Fault { get; }

    private static string? Read(string text, out int savedVersion)
    {
        savedVersion = 0;
        var isWhole = false;
        var hasData = false;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            while (reader.Read())
            {
                isWhole = reader is { Depth: 0, TokenType: JsonToken.EndObject };
                if (reader is { Depth: 1, TokenType: JsonToken.StartObject, Path: "data" })
                    hasData = true;
                else if (reader is { Depth: 1, TokenType: JsonToken.Integer, Path: SavedConfigs.PersistanceVersionKey })
                    savedVersion = Convert.ToInt32(reader.Value);
            }
        }
        catch (Exception failure) when (failure is JsonException or OverflowException)
        {
            return failure.Message;
        }

        return !isWhole ? "it is no whole JSON object" : !hasData ? "it has no \"data\"" : null;
    }
}
