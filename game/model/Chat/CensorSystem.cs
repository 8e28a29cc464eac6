using System.Text.RegularExpressions;
using Vek.Core.Registry;

namespace Grimtread.Model.Chat;

/// <summary>Masks what players must not write.</summary>
public sealed class CensorSystem : StaticSingleton<CensorSystem>
{
    public const string CommonKey = "common";

    /// <summary>The text with each forbidden word of the language, then each of all languages, as "***".</summary>
    public string Process(string text, string language) => CreateCensor(CommonKey).Process(CreateCensor(language).Process(text));

    /// <summary>Throws for a pattern that is no regular expression.</summary>
    public Censor CreateCensor(string language) => new(Application.Get<CensorConfigStorage>().GetPattern(language));

    public sealed class Censor(IEnumerable<string> patterns)
    {
        private static readonly TimeSpan MatchTimeout = TimeSpan.FromMilliseconds(250);

        private readonly List<Regex> _expressions =
            [.. patterns.Select(pattern => new Regex(pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, MatchTimeout))];

        public string Process(string text) => _expressions.Aggregate(text, (masked, expression) => expression.Replace(masked, "***"));
    }
}
