using Grimtread.Server.Hosting;
using Vek.Core.Health;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Backend.Maintenance;

/// <summary>Reports the health of the backend's machine wherever it can be sampled.</summary>
public sealed class BackendHealthComponent : BackendService
{
    private readonly SystemHealth? _system = SystemHealth.Available ? new SystemHealth() : null;

    [UpdateHandler(HealthRequestProvider.ReportPeriod)]
    public void ProcessInform()
    {
        if (_system != null)
            HealthRequestProvider.Report(_system);
    }
}
