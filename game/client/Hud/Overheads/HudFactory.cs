using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Hud.Overheads;

// SHELL(hud)
public sealed class HudFactory : ILifecycleListener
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
