using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model;
using Grimtread.Model.Loading;
using Vek.Cloud.Client;
using Vek.Core.Localization;
using Vek.Core.Texts;
using Vek.Engine.Objects;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>Chooses the language. The lobby then restarts through the loading scene, which loads the new texts.</summary>
[Window(WindowItemType.Popup)]
public sealed class LanguageWindow : Window
{
    // Each language's name is written in that language, so that a player can switch back from one that they cannot read.
    private static readonly (LanguageType Language, string Name)[] Languages =
    [
        (LanguageType.English, "English"), (LanguageType.German, "Deutsch"), (LanguageType.Czech, "Čeština"),
        (LanguageType.Polish, "Polski"), (LanguageType.Ukrainian, "Українська"),
    ];

    public required IReadOnlyList<LanguageButton> LanguageButtons { get; init; }

    public static SceneObject Build()
    {
        var frame = ChoiceListTemplate.CreateFrame("language", "[ui_settings_language]", Languages.Length);
        var buttons = Languages.Select((entry, index) =>
            frame.AddChoice(index, entry.Name).Object.Add(new LanguageButton { Language = entry.Language }));
        return frame.Attach(new LanguageWindow { LanguageButtons = [.. buttons] });
    }

    public static void SetLanguage(LanguageType language)
    {
        new LobbyChangeLangEvent(language).Launch();
        var category = ABTestConfiguration.UserCategory;
        Application.Get<LocalizationStorage>(category).Reset();
        GlobalConfig.ConfigEntityCollection.UpdateLanguageEntity(language, category);
        LocalizationManager.Instance.Reset();
        Language.SetPreferedLanguage(language);
        SceneManager.ProcessToLobbyScene();
        CloudEngine.Instance.StopConnection(DisconnectCode.ClientForceClose);
    }

    public override void OnShow(IWindowArgs? args)
    {
    }

    protected override void OnCreated()
    {
        foreach (var button in LanguageButtons)
            button.AssignButton(SetLanguage);
    }
}
