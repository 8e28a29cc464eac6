using Vek.Core.Registry;
using Vek.Simulation.Client;
using Vek.Toolkit.Reports;

namespace Vek.Toolkit.Battle;

public static class ClientInitialization
{
    /// <summary>Runs <see cref="Initialization.Init"/> and also registers the managers that need the engine.</summary>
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
