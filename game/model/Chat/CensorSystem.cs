using System.Text.RegularExpressions;
using Vek.Core.Registry;

namespace Grimtread.Model.Chat;

/// <summary>Masks forbidden words in players' texts.</summary>
public sealed class CensorSystem : StaticSingleton<CensorSystem>
{
    public const string CommonKey = "common";

    /// <summary>Replaces the language's forbidden words, then the common ones, with "***".</summary>
    public string Process(string text, string language) => CreateCensor(CommonKey).Process(CreateCensor(language).Process(text));

    /// <summary>Returns whether the text contains a forbidden word of any language.</summary>
    public bool IsForbidden(string text) => new Censor(Application.Get<CensorConfigStorage>().GetFullList()).Process(text) != text;

    /// <summary>Creates a censor for a language. Throws if a pattern is not a valid regular expression.</summary>
    public Censor CreateCensor(string language) => new(Application.Get<CensorConfigStorage>().GetPattern(language));

    public sealed class Censor(IEnumerable<string> patterns)
    {
        /// <summary>Ends a pattern that backtracks without end. Long, because a busy machine can interrupt any match.</summary>
        private static readonly TimeSpan MatchTimeout = TimeSpan.FromSeconds(2);

        private readonly List<Regex> _expressions =
            [.. patterns.Select(pattern => new Regex(pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, MatchTimeout))];

        public string Process(string text) => _expressions.Aggregate(text, (masked, expression) => expression.Replace(masked, "***"));
    }
}
