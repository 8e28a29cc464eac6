using Grimtread.Client.Battle.Modes;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>The badge of the NPC assistant modifier.</summary>
[Window(WindowItemType.Widget)]
public sealed class NpcAssistantWidget : HudWindow
{
    /// <summary>The battle's modifier controller, or null when another modifier runs.</summary>
    public NpcAssistantController? Controller => Battle.GameModifierController as NpcAssistantController;
}
