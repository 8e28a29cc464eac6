namespace Vek.Testing;

/// <summary>How long a test waits for other threads and processes: a slow machine makes a test slow, never red.</summary>
public static class SlowMachine
{
    public static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);
}
