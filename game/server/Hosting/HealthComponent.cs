using Vek.Cloud.Server;
using Vek.Core.Health;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Hosting;

/// <summary>Reports the machine's health from a lobby or battle server, when that is switched on.</summary>
public sealed class HealthComponent : IContextComponent
{
    private readonly SystemHealth? _system = GameServerConfig.Master.HealthInform && SystemHealth.Available ? new SystemHealth() : null;

    public void Init(BaseContext context)
    {
    }

    [UpdateHandler(HealthRequestProvider.ReportPeriod)]
    public void Update()
    {
        if (GameServerConfig.Master.HealthInform && _system != null)
            HealthRequestProvider.Report(_system);
    }
}
