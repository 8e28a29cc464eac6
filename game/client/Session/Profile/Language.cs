using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Loading;
using Vek.Core.Logging;
using Vek.Core.Texts;
using Vek.Toolkit.Localization;

namespace Grimtread.Client.Session.Profile;

public static class Language
{
    /// <summary>The language that the player chose, else the system's; English when the game has no texts in it.</summary>
    public static LanguageType GetLanguage()
    {
        var preferred = LocalStorage.GetPreferredLanguage();
        return GlobalConfig.ValidateLanguage(preferred == LanguageType.Unknown ? LanguageTool.Locale : preferred);
    }

    public static void SetPreferedLanguage(LanguageType language)
    {
        Log.Info(language.ToString());
        LocalStorage.SetPreferredLanguage(language);
    }
}
