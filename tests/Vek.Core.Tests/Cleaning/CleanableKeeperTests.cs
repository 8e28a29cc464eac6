/*
 * Tests that CleanableKeeper runs the cleanups added to it, either on Cleanup or, if the keeper
 * was forgotten, after its garbage collection. Each named Cleaner writes to _cleaned, which shows
 * what ran and in which order.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Cleaning;

namespace Vek.Core.Tests.Cleaning;

public class CleanableKeeperTests
{
    private readonly List<string> _cleaned = [];

    [Fact]
    public void Cleanup_runs_once_in_order_and_keepers_nest()
    {
        var (outer, inner) = (new CleanableKeeper(), new CleanableKeeper());
        var twice = Cleaner("twice");
        var removed = Cleaner("removed");
        outer.Add(twice);
        outer.Add(removed);
        outer.Add(inner);
        outer.Add(removed);
        outer.Add(twice);
        inner.Add(Cleaner("inner"));
        // This one adds to its keeper during the cleanup; the addition runs neither in this pass
        // nor in the second Cleanup.
        inner.Add(new Cleaner(() => inner.Add(Cleaner("added meanwhile"))));
        // One call takes out both entries of this object, whereas "twice" keeps its two and runs
        // for each.
        outer.Remove(removed);

        outer.Cleanup();
        outer.Cleanup();

        Assert.Equal(["twice", "inner", "twice"], _cleaned);
    }

    [Fact]
    public void A_leaked_keeper_is_cleaned_on_the_thread_that_created_it()
    {
        var owner = new PostedWork();
        var before = SynchronizationContext.Current;
        // The keeper remembers the context that is current when it is created, so the context is
        // set only around LeakKeeper.
        SynchronizationContext.SetSynchronizationContext(owner);
        LeakKeeper();
        SynchronizationContext.SetSynchronizationContext(before);

        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.Empty(_cleaned);

        owner.Run();
        Assert.Equal(["forgotten"], _cleaned);
    }

    /// <summary>
    /// Without inlining, no reference to the keeper can linger in the frame of the test and keep it
    /// from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void LeakKeeper() => new CleanableKeeper().Add(Cleaner("forgotten"));

    private Cleaner Cleaner(string name) => new(() => _cleaned.Add(name));

    private sealed class PostedWork : SynchronizationContext
    {
        private readonly List<Action> _work = [];

        /// <summary>
        /// Only stores the callback, so the test can check that the finalizer itself has cleaned
        /// nothing.
        /// </summary>
        public override void Post(SendOrPostCallback callback, object? state) => _work.Add(() => callback(state));

        public void Run() => _work.ForEach(work => work());
    }
}
