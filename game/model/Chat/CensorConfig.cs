using Newtonsoft.Json;

namespace Grimtread.Model.Chat;

/// <summary>What players must not write, as regular expressions by language code; "common" holds for all languages.</summary>
[Serializable]
public sealed partial class CensorConfig
{
    [JsonProperty("forbidden_words")]
    public Dictionary<string, List<string>> ForbiddenWords { get; set; } = DefaultPatterns();
}

/// <summary>Answers from what any storage of this class loaded last.</summary>
public sealed class CensorConfigStorage : CurrentConfigStorage<CensorConfig>
{
    /// <summary>Empty for a language without patterns.</summary>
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
