using Vek.Core.Registry;
using Vek.Simulation.Client;
using Vek.Toolkit.Reports;

namespace Vek.Toolkit.Battle;

public static class ClientInitialization
{
    /// <summary>What <see cref="Initialization.Init"/> does, and the same for the managers that need an engine.</summary>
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
