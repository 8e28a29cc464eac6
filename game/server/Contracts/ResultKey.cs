using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Grimtread.Server.Contracts;

/// <summary>Identifies a stored battle result among those of one user. Lobby and backend derive it from the same text.</summary>
public static partial class ResultKey
{
    /// <summary>The result's passport hash, or a hash of the text when that is missing or unreadable.</summary>
    public static string Of(string resultText) =>
        PassportHash().Match(resultText) is { Success: true } match
            ? match.Groups[1].Value
            : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(resultText)));

    // The hash is the first member of a result, so the rest of the text need not be parsed, or even be valid.
    [GeneratedRegex("""^\s*\{\s*"passport_hash":\s*"([\w-]{1,64})"[,\s}]""")]
    private static partial Regex PassportHash();
}
