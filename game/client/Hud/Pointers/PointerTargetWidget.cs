using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Pointers;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class PointerTargetWidget : Window
{
    public void SpawnPointer(Component behaviour)
    {
    }

    public void DisablePointer(Component behaviour)
    {
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
