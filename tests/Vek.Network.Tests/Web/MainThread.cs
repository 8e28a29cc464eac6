using System.Collections.Concurrent;
using Vek.Testing;

namespace Vek.Network.Tests.Web;

/// <summary>A synchronization context that stands in for the client's main thread.</summary>
internal sealed class MainThread : SynchronizationContext
{
    private readonly BlockingCollection<Action> _posted = [];

    /// <summary>Starts an operation on this context and returns all callback results received once the first has been handled.</summary>
    public static List<T> Listen<T>(Action<Action<T>> start)
    {
        var thread = new MainThread();
        var before = Current;
        var calls = new List<T>();
        SetSynchronizationContext(thread);
        try
        {
            start(calls.Add);
            while (calls.Count == 0)
            {
                Assert.True(thread._posted.TryTake(out var work, SlowMachine.Timeout), "Nobody has answered");
                work();
            }
        }
        finally
        {
            SetSynchronizationContext(before);
        }

        return calls;
    }

    public override void Post(SendOrPostCallback d, object? state) => _posted.Add(() => d(state));
}
