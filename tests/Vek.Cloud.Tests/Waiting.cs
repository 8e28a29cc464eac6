namespace Vek.Cloud.Tests;

/// <summary>Polling helpers that wait for other threads, processes and servers.</summary>
internal static class Waiting
{
    public static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(30); // a busy machine

    public static void Eventually(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, WaitTimeout), "It has not happened");
}
