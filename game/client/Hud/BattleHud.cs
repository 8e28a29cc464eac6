using Vek.Engine.UI;

namespace Grimtread.Client.Hud;

// SHELL(hud)
public static class BattleHud
{
    public static Canvas Build() => Canvas.Create("UICanvas");
}
