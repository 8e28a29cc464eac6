using Grimtread.Model;
using Grimtread.Server.Contracts;
using Newtonsoft.Json;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Health;

namespace Grimtread.Server.Hosting;

/// <summary>Sends machine-health samples to the master server.</summary>
public static class HealthRequestProvider
{
    /// <summary>Milliseconds between two reports.</summary>
    public const long ReportPeriod = 5000;

    /// <summary>Takes a sample, records it in the metrics and reports it for this process.</summary>
    public static void Report(SystemHealth system)
    {
        var health = system.Pop();
        GameMonitoring.CpuUsage.Record(health.CpuUsage);
        GameMonitoring.MemoryUsage.Record(health.MemoryUsage);
        if (GameServerConfig.Master.IsConfigured)
            Save(GameServerConfig.Master.HealthSet, Application.ServerType.GetDescription(), health);
    }

    /// <summary>Posts one sample. The reply is ignored: a lost report is replaced by the next.</summary>
    public static void Save(string gate, string type, SystemHealth.Health health)
    {
        var request = new HealthSaveRequest(
            health.Rx, health.Tx, health.CpuCores, health.CpuUsage, health.MemoryTotal, health.MemoryUsage, health.Connections,
            health.DiskTotal, health.DiskUsage, type);
        ServerConfig.MasterServer.Identity.CreateRequest<HealthSaveResponse>(gate, request).Load(null);
    }

    private sealed record HealthSaveRequest(
        [property: JsonProperty("rx")] long Rx,
        [property: JsonProperty("tx")] long Tx,
        [property: JsonProperty("cpu_cores")] int CpuCores,
        [property: JsonProperty("cpu_usage")] float CpuUsage,
        [property: JsonProperty("memory_total")] long MemoryTotal,
        [property: JsonProperty("memory_usage")] float MemoryUsage,
        [property: JsonProperty("connections")] int Connections,
        [property: JsonProperty("disk_total")] long DiskTotal,
        [property: JsonProperty("disk_usage")] float DiskUsage,
        [property: JsonProperty("type")] string Type);

    private sealed class HealthSaveResponse;
}
