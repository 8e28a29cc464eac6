using Vek.Testing;

namespace Vek.Cloud.Tests;

/// <summary>Polling helpers that wait for other threads, processes and servers.</summary>
internal static class Waiting
{
    public static void Eventually(Func<bool> condition) =>
        Assert.True(SpinWait.SpinUntil(condition, SlowMachine.Timeout), "It has not happened");
}
