using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Overheads;

// SHELL(hud)
public sealed class HudContainerWidget : Component
{
    public void Hide()
    {
    }
}
