using Vek.Core.Logging;

namespace Grimtread.Server.Contracts;

public static class Secret
{
    private const int VisibleLength = 4;

    /// <summary>Shortens a device id or a token to a prefix that is safe to log.</summary>
    public static string Mask(string? secret) =>
        string.IsNullOrEmpty(secret) ? string.Empty : LogText.Escape(secret[..Math.Min(VisibleLength, secret.Length / 2)]) + "...";
}
