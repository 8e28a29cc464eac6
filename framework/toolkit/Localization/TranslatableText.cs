using Vek.Core.Events;
using Vek.Core.Localization;
using Vek.Engine.UI;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Localization;

/// <summary>Sets this object's text to the translation of a key, and updates it when the language changes.</summary>
public sealed class TranslatableText : Component
{
    private readonly EventObserver<LocalizationUpdateEvent> _localizationEventObserver = new();

    /// <summary>The localization key.</summary>
    public string TranslatingKey { get; init; } = "";

    public string GetKey() => TranslatingKey;

    public void Translate()
    {
        if (Get<Text>() is { } label)
            label.Value = LocalizationManager.Instance.Translate(TranslatingKey);
    }

    protected override void OnCreated() => Translate();

    protected override void OnEnabled() => _localizationEventObserver.Subscribe(OnLanguageChanged);

    protected override void OnDisabled() => _localizationEventObserver.Unsubscribe();

    private void OnLanguageChanged(LocalizationUpdateEvent e) => Translate();
}
