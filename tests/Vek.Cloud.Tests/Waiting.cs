using Vek.Network.Web;
using Vek.Testing;

namespace Vek.Cloud.Tests;

/// <summary>Polling helpers that wait for other threads, processes and servers.</summary>
internal static class Waiting
{
    public static void Eventually(Func<bool> condition) =>
        Assert.True(SpinWait.SpinUntil(condition, SlowMachine.Timeout), "It has not happened");

    /// <summary>Repeats a request until it has succeeded, as servers do: a busy machine can exceed the timeout of the first ones.</summary>
    public static void Repeat(Action request, Func<bool> until) => Eventually(() =>
    {
        request();
        return SpinWait.SpinUntil(until, 2000);
    });

    public static WebRequest<T>.Response GetResponse<T>(WebRequest<T> request)
        where T : class
    {
        WebRequest<T>.Response? response = null;
        request.Load(received => response = received);
        Eventually(() => response != null);
        return response!;
    }
}
