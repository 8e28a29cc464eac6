namespace Grimtread.Client.Hud.Overheads;

// SHELL(hud)
public sealed class HudFactory
{
    public void OnCreate()
    {
    }

    public void OnStart()
    {
    }

    public void OnStop()
    {
    }

    public void OnDestroy()
    {
    }
}
