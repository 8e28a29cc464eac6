using Newtonsoft.Json;

namespace Grimtread.Model.Chat;

/// <summary>Forbidden words, as regular expressions by language code; "common" applies to all languages.</summary>
[Serializable]
public sealed partial class CensorConfig
{
    [JsonProperty("forbidden_words")]
    public Dictionary<string, List<string>> ForbiddenWords { get; set; } = DefaultPatterns();
}

/// <summary>The censor patterns. All instances read from the config that was loaded last.</summary>
public sealed class CensorConfigStorage : CurrentConfigStorage<CensorConfig>
{
    /// <summary>Returns a language's patterns; empty if it has none.</summary>
    public List<string> GetPattern(string language) => ConfigModel?.ForbiddenWords.GetValueOrDefault(language) ?? [];

    public List<string> GetLanguages() => [.. ConfigModel?.ForbiddenWords.Keys ?? Enumerable.Empty<string>()];

    public List<string> GetFullList() => [.. ConfigModel?.ForbiddenWords.Values.SelectMany(patterns => patterns) ?? []];

    protected override string? FindFault(CensorConfig config)
    {
        try
        {
            _ = new CensorSystem.Censor(config.ForbiddenWords.Values.SelectMany(patterns => patterns));
            return null;
        }
        catch (ArgumentException exception)
        {
            return exception.Message;
        }
    }
}
