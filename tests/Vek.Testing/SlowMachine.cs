namespace Vek.Testing;

/// <summary>The timeout of tests that wait for other threads or processes: on a slow machine they are slow, but don't fail.</summary>
public static class SlowMachine
{
    public static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);
}
