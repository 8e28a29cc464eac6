using Vek.Core.Logging;

namespace Grimtread.Client.Platform;

// SHELL(flow)
public static class ReportSystem
{
    public static void ReportEmail() => Log.Info("Report Email");
}
