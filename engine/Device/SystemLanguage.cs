using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Vek.Engine.Device;

/// <summary>Finds the language in which the system speaks to its user, since the program runs without culture data.</summary>
internal static class SystemLanguage
{
    /// <summary>Returns a two-letter code, with the region where it matters: "pl", "zh-TW". It is "en" if the system has none.</summary>
    public static string Read()
    {
        var locale = (OperatingSystem.IsLinux() ? FindInEnvironment() : FindPreferred()) ?? "en";
        return locale.StartsWith("zh", StringComparison.Ordinal) ? locale : locale.Split('-')[0];
    }

    /// <summary>Reads the variables in the order of their rank, which SDL doesn't. "pl_PL.UTF-8" is Polish.</summary>
    private static string? FindInEnvironment() =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
            .Select(name => Environment.GetEnvironmentVariable(name)?.Split('.', '@')[0].Replace('_', '-'))
            .FirstOrDefault(value => value is { Length: >= 2 } && value != "POSIX");

    private static unsafe string? FindPreferred()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count); // the most preferred one first
        if (locales == null)
            return null;

        var language = count == 0 ? null : Marshal.PtrToStringUTF8((nint)locales[0]->language);
        var region = count == 0 ? null : Marshal.PtrToStringUTF8((nint)locales[0]->country);
        SDL_free(locales);
        return region == null ? language : $"{language}-{region}";
    }
}
