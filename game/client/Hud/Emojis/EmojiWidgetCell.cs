using Grimtread.Model.Emojis;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>One emoji on the picker's arc.</summary>
public sealed class EmojiWidgetCell : Component
{
    private const float HighlightScale = 1.35f;
    private const float AnimationSeconds = 0.3f;

    public required Image Background;
    public required Image Icon;

    /// <summary>The cell's emoji, or null for an unused cell.</summary>
    public EmojiConfig.Emoji? Config { get; private set; }

    public void Setup(EmojiConfig.Emoji? config)
    {
        Config = config;
        Object.SetActive(config != null);
        Icon.Sprite = config?.GetSprite();
    }

    public void Highlight(bool isOn)
    {
        Background.Color = isOn ? Theme.OwnVehicle : Theme.PanelEdge;
        Icon.Transform.TweenScale(isOn ? HighlightScale : 1f, AnimationSeconds).Ease(Ease.OutBack);
    }

    protected override void OnEnabled() => Highlight(false);
}
