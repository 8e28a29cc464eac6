using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Shows whether a social account is linked.</summary>
public sealed class SettingsSocialWidget : Component
{
    public required Button Button { get; init; }

    public required Image ButtonImage { get; init; }

    public required SceneObject Check { get; init; }

    public required SocialWidgetState ActiveState { get; init; }

    public required SocialWidgetState NotActiveState { get; init; }

    public bool IsDisabled { get; private set; }

    /// <summary>Freezes the widget in its current look.</summary>
    public void FullDisable() => IsDisabled = true;

    public void UpdateState(string? socialId)
    {
        if (IsDisabled)
            return;

        var isLinked = !string.IsNullOrEmpty(socialId);
        Check.SetActive(isLinked);
        ButtonImage.Sprite = (isLinked ? ActiveState : NotActiveState).Button;
    }

    public sealed record SocialWidgetState(string Label, Sprite Button);
}
