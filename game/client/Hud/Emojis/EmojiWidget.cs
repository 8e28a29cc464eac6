using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Emojis;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class EmojiWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
