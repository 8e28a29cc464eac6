namespace Vek.Cloud.Client.TimeSync;

internal static class TimeSyncConfig
{
    /// <summary>Seconds between two refresh requests.</summary>
    public const float StandardRefreshRequestPeriod = 1f;

    /// <summary>Seconds between two refresh requests of a burst.</summary>
    public const float FastSyncRefreshRequestPeriod = 0.02f;

    /// <summary>Requests in a burst.</summary>
    public const int FastSyncTriesMax = 5;

    /// <summary>A frame longer than this many seconds is a stall: what arrived during it was not timed correctly.</summary>
    public const float StallThreshold = 1f;
}
