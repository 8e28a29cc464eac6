using Vek.Core.Registry;
using Vek.Simulation.Client;
using Vek.Toolkit.Reports;

namespace Vek.Toolkit.Battle;

public static class ClientInitialization
{
    /// <summary>Registers all managers that a client with an engine needs for its battles, once. See <see cref="Initialization.Init"/>.</summary>
    public static void Init()
    {
        Initialization.Init();
        var context = GlobalContext.Instance;
        if (context.Exist<StatisticsManager>())
            return;

        context.Add<StatisticsManager>();
        context.Add<LogMonitor>();
        context.Add<EmailSender>();
    }
}
