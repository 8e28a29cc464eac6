using System.Text;

namespace Vek.Core.Logging;

/// <summary>Makes text from a peer safe to log.</summary>
public static class LogText
{
    /// <summary>The limit for exception messages and records, which may quote what a peer sent.</summary>
    public const int MaxDetailLength = 1000;

    private const int MaxNameLength = 64;

    /// <summary>Shortens the text and escapes its control characters, so that it can neither fill the log nor forge a line of it.</summary>
    public static string Escape(string? text, int maxLength = MaxNameLength)
    {
        if (text == null)
            return string.Empty;

        var escaped = new StringBuilder();
        foreach (var character in text.AsSpan(0, Math.Min(text.Length, maxLength)))
        {
            if (char.IsControl(character) || character is '\u2028' or '\u2029')
                escaped.Append($"\\u{(int)character:x4}");
            else
                escaped.Append(character);
        }

        return text.Length > maxLength ? $"{escaped}... ({text.Length} characters)" : escaped.ToString();
    }
}
