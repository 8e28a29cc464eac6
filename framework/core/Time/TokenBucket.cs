namespace Vek.Core.Time;

/// <summary>A rate limit that allows a burst and then one token per period. Thread-safe.</summary>
public sealed class TokenBucket(int burst, long millisecondsPerToken)
{
    private readonly Lock _lock = new();
    private long _fullAt;

    /// <summary>Takes one token. Returns false when the bucket is empty.</summary>
    public bool TryTake()
    {
        var now = TimeInfo.LocalTimestamp;
        lock (_lock)
        {
            var fullAt = Math.Max(_fullAt, now) + millisecondsPerToken;
            if (fullAt - now > burst * millisecondsPerToken)
                return false;

            _fullAt = fullAt;
            return true;
        }
    }
}
