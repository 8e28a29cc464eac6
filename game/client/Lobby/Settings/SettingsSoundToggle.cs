using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>A settings row with a switch. The whole row is its button; the owner of the setting decides the state.</summary>
public sealed class SettingsSoundToggle : Component
{
    public required Button Button { get; init; }

    public required Text Label { get; init; }

    public required Toggle Switch { get; init; }

    public static SettingsSoundToggle Create(Transform parent, string icon, string text)
    {
        var row = UIFactory.Well(parent, icon).Object.Add(new ButtonWidget { PressedScale = 0.99f });
        UIKit.Icon(row.Transform, icon).Tinted(Theme.TextQuiet).At(Alignment.Left, 26f, 0f, 46f, 46f);
        var toggle = UIFactory.Switch(row.Transform).At(Alignment.Right, -24f, 0f, 96f, 52f);
        toggle.Get<Image>()!.CatchesPointer = false;
        return row.Object.Add(new SettingsSoundToggle
        {
            Button = row,
            Label = UIKit.Label(row.Transform, text, Theme.Medium).Tinted(Theme.TextStrong).Aligned(Alignment.Left)
                .Filling(96f, 0f, 140f, 0f),
            Switch = toggle,
        });
    }

    public void Init(Action action) => Button.Clicked += action;

    public void SetState(bool isActive) => Switch.IsChecked = isActive;
}
