namespace Vek.Core.Texts;

public enum LanguageType : byte
{
    Unknown = 0,
    Russian = 1,
    English = 2,
    Polish = 3,
    German = 4,
    French = 5,
    Spanish = 6,
    Italian = 7,
    Lithuanian = 8,
    Ukrainian = 9,
    Portuguese = 10,
    Czech = 11,
    Greek = 12,
    Chinese = 13,
    Turkish = 14,
    Vietnamese = 15,
}

/// <summary>Two-letter language codes used to name the language files. Some differ from ISO 639-1.</summary>
public static class LanguageCode
{
    private static readonly string[] Codes =
        ["en", "ru", "en", "pl", "de", "fr", "es", "it", "lt", "ua", "pt", "cz", "gr", "ch", "tr", "vi"];

    public static string Get(LanguageType type) => (int)type < Codes.Length ? Codes[(int)type] : Codes[0];
}
