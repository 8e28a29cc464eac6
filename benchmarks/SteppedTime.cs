namespace Grimtread.Bench;

/// <summary>A time provider that advances only when stepped, by one battle tick.</summary>
internal sealed class SteppedTime : TimeProvider
{
    public const int TickMilliseconds = 33;

    private long _ticks;

    public override long TimestampFrequency => 1000;

    public void Step() => _ticks += TickMilliseconds;

    public override long GetTimestamp() => _ticks;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(1_700_000_000_000 + _ticks);
}
