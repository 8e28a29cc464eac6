using Vek.Core.Time;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Counts a peer's refused frames and requests, each of which costs a log line. An honest client causes one now and then, so the budget
/// refills with time. Safe from any thread.
/// </summary>
internal sealed class RefusalBudget
{
    private const int Burst = 10;
    private const long MillisecondsPerRefusal = 1000;

    private readonly Lock _lock = new();
    private long _fullAt;

    /// <summary>Counts one refusal. Returns false when the peer has used up its budget.</summary>
    public bool TrySpend()
    {
        var now = TimeInfo.LocalTimestamp;
        lock (_lock)
        {
            _fullAt = Math.Max(_fullAt, now) + MillisecondsPerRefusal;
            return _fullAt - now <= Burst * MillisecondsPerRefusal;
        }
    }
}
