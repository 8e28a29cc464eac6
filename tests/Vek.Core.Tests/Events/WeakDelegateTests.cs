/*
 * Verifies that a weakly held handler runs while its owner lives, reports failure once the owner
 * is collected, and works without an owner if it is static.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Events;

namespace Vek.Core.Tests.Events;

public class WeakDelegateTests
{
    private static int _receivedStatically;

    [Fact]
    public void A_handler_is_collected_with_its_owner_and_an_ownerless_one_never()
    {
        var ownerless = new WeakDelegate<int>(Receive);
        var empty = new WeakDelegate<int>();
        var (alive, gone) = (new Listener(), OfCollectedOwner());
        var held = new WeakDelegate<int>(alive.Receive);

        GC.Collect();

        Assert.Equal((true, true, false, false), (ownerless.Invoke(5), held.Invoke(5), gone.Invoke(5), empty.Invoke(5)));
        Assert.Equal((true, true, false, false), (ownerless.IsSet, held.IsSet, gone.IsSet, empty.IsSet));
        // Reading alive after the collection also keeps it reachable until here, so held cannot
        // lose its owner early.
        Assert.Equal((5, 5), (_receivedStatically, alive.Received));
    }

    [Fact]
    public void A_lambda_that_captures_a_local_variable_is_refused()
    {
        var sum = 0;

        _ = new WeakDelegate<int>(static number => _receivedStatically = number);
        // The captured sum lives in an object that nothing but the delegate refers to, so a weak
        // reference to it would soon be dead.
        Assert.Throws<ArgumentException>(() => new WeakDelegate<int>(number => sum += number));
    }

    private static void Receive(int number) => _receivedStatically = number;

    /// <summary>
    /// Not inlined, so the test's frame holds no reference to the new listener when the collection
    /// runs.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakDelegate<int> OfCollectedOwner() => new(new Listener().Receive);

    private sealed class Listener
    {
        public int Received { get; private set; }

        public void Receive(int number) => Received = number;
    }
}
