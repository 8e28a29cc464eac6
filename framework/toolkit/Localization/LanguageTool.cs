/*
 * Maps the device's language code to a game language afresh on each read, by exact, case-sensitive
 * match except for the Chinese prefix.
 */
using Vek.Core.Texts;
using Vek.Engine.Device;

namespace Vek.Toolkit.Localization;

/// <summary>
/// The listed Traditional Chinese codes must be tested before the "zh" prefix, which would
/// otherwise claim them: "zh-TW" gives English, "zh-CN" Chinese, and an unlisted "ja" English.
/// </summary>
public static class LanguageTool
{
    /// <summary>The game language that matches the device's language, falling back to English.</summary>
    public static LanguageType Locale => DeviceInfo.Language switch
    {
        "ru" or "be" => LanguageType.Russian,
        "uk" => LanguageType.Ukrainian,
        "pl" => LanguageType.Polish,
        "de" => LanguageType.German,
        "fr" => LanguageType.French,
        "es" => LanguageType.Spanish,
        "it" => LanguageType.Italian,
        "lt" => LanguageType.Lithuanian,
        "pt" => LanguageType.Portuguese,
        "cs" => LanguageType.Czech,
        "el" => LanguageType.Greek,
        "zh-TW" or "zh-HK" or "zh-MO" or "zh-Hant" => LanguageType.English, // Traditional Chinese isn't supported
        var other => other.StartsWith("zh", StringComparison.Ordinal) ? LanguageType.Chinese : LanguageType.English,
    };
}
