using Grimtread.Model;
using Vek.Core.Events;
using Vek.Core.Localization;
using Vek.Core.Texts;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>Binds the button on its object to a language, and highlights it while that is the current one.</summary>
public sealed class LanguageButton : Component
{
    private readonly EventObserver<LocalizationUpdateEvent> _localizationObserver = new();

    public LanguageType Language { get; init; }

    public void AssignButton(Action<LanguageType> action) => Get<Button>()!.Clicked += () => action(Language);

    protected override void OnEnabled()
    {
        _localizationObserver.Subscribe(OnLanguageChanged);
        ReDraw();
    }

    protected override void OnDisabled() => _localizationObserver.Unsubscribe();

    private void OnLanguageChanged(LocalizationUpdateEvent e) => ReDraw();

    private void ReDraw() => ChoiceListTemplate.ShowChosen(Get<Button>()!, Language == LocalPlayer.Current.Language);
}
