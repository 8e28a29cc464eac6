/*
 * Publishes the servers' measurements through static instruments that share one meter, so code
 * anywhere in the process records to them directly without setup.
 */
using System.Diagnostics.Metrics;

namespace Grimtread.Server.Contracts;

/// <summary>The servers' metrics. They cost nothing until a listener subscribes to the meter "Grimtread.Server".</summary>
public static class GameMonitoring
{
    /// <summary>
    /// Must stay above the instruments: static initializers run in textual order, and theirs call
    /// this field.
    /// </summary>
    private static readonly Meter Meter = new("Grimtread.Server");

    public static Gauge<float> CpuUsage { get; } = Meter.CreateGauge<float>("cpu_usage");

    public static Gauge<float> MemoryUsage { get; } = Meter.CreateGauge<float>("memory_usage");

    /// <summary>
    /// The unit is only a label for listeners and converts nothing, so callers must record
    /// milliseconds.
    /// </summary>
    public static Histogram<long> ProfileLoadDuration { get; } = Meter.CreateHistogram<long>("profile_load_duration", "ms");

    public static Histogram<long> ProfileSaveDuration { get; } = Meter.CreateHistogram<long>("profile_save_duration", "ms");

    /// <summary>
    /// Counts single joins; a rate arises only when a listener relates the increments to time.
    /// </summary>
    public static Counter<int> MatchMakingJoinAloneRate { get; } = Meter.CreateCounter<int>("matchmaking_join_alone");

    public static Counter<int> MatchMakingJoinPartyRate { get; } = Meter.CreateCounter<int>("matchmaking_join_party");

    public static Counter<int> MatchMakingLeaveRate { get; } = Meter.CreateCounter<int>("matchmaking_leave");

    public static Counter<int> MatchMakingGroupCreationRate { get; } = Meter.CreateCounter<int>("matchmaking_group_creation");

    public static Counter<int> MatchMakingGroupReadyRate { get; } = Meter.CreateCounter<int>("matchmaking_group_ready");
}
