using Vek.Core.Registry;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>In-memory state that analytics events share. It is not saved.</summary>
internal sealed class AnalyticsState : StaticSingleton<AnalyticsState>
{
    public string StartTimestamp { get; set; } = "";

    public string BattleId { get; set; } = "";

    public int KillsCount { get; set; }

    public int DeathsCount { get; set; }

    /// <summary>The lowest client version that the servers support, as the version check reported it.</summary>
    public string? CurMinVersion { get; set; }

    /// <summary>The furthest step of the start-up funnel that has been reported to analytics.</summary>
    public ConnectionEvent.ConnectionEventStep FunnelStep { get; set; }

    public bool IsFunnelFinished { get; set; }
}
