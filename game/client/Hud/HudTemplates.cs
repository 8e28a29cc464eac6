namespace Grimtread.Client.Hud;

// SHELL(hud)
public static class HudTemplates
{
    public static void Register()
    {
    }
}
