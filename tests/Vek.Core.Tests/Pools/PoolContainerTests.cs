/*
 * Pins PoolContainer, which keeps a separate pool for each concrete type of element. GetValue
 * takes an element out and marks it through IsPoolElement, and PutBack uses that mark to tell its
 * own elements from foreign ones. The nested classes stand for an ordinary element, one that needs
 * a constructor argument and one that refuses pooling. Refusals are visible only in the log, so
 * the tests compare the captured lines.
 */
using Vek.Core.Pools;
using Vek.Testing;

namespace Vek.Core.Tests.Pools;

public sealed class PoolContainerTests : IDisposable
{
    private readonly LogCapture _log = new();
    /// <summary>
    /// No debug log, and at most two idle elements per type.
    /// </summary>
    private readonly PoolContainer<Element> _container = new(false, 2);

    public void Dispose() => _log.Dispose();

    [Fact]
    public void A_full_pool_destroys_a_returned_object_and_rejects_it_the_next_time()
    {
        Element[] elements = [_container.GetValue<Shot>(), _container.GetValue<Shot>(), _container.GetValue<Shot>()];
        Assert.All(elements, element => Assert.True(element.IsPoolElement));

        foreach (var element in elements)
            _container.PutBack(element);

        // Destroying an element clears its mark, which is why putting it back again is rejected as
        // foreign.
        Assert.False(elements[2].IsPoolElement);
        _container.PutBack(elements[2]);

        Assert.Equal(
            [
                "[Error] [PoolContainer] Object will be destroyed: Shot 2 / 2",
                "[Error] [PoolContainer] Object type not spawned through pool: Shot",
            ],
            _log.Lines);
        // The first two were kept and the newest is handed out first, so elements[1] comes before
        // elements[0].
        Assert.Same(elements[1], _container.GetValue<Shot>());
    }

    [Fact]
    public void Types_are_kept_apart_and_a_reset_drops_the_idle_ones()
    {
        var shot = _container.GetValue<Shot>();
        _container.PutBack(shot);
        // This Ping never came from the container, but as it is not poolable it is passed over
        // without an error.
        _container.PutBack(new Ping());
        Assert.Empty(_log.Lines);
        // Mine has no parameterless constructor and needs a factory, which here sets the mark
        // itself.
        Assert.IsType<Mine>(_container.GetValue<Mine>(() => new Mine(5) { IsPoolElement = true }));

        _container.Reset();

        // Reset also takes the mark from idle elements, so an old reference cannot be put back as
        // a pool element.
        Assert.False(shot.IsPoolElement);
        Assert.NotSame(shot, _container.GetValue<Shot>());
        Assert.Equal(["[PoolContainer] Clear pool"], _log.Lines);
    }

    [Fact]
    public void A_warm_container_does_not_allocate()
    {
        // The first round makes the pool and the Shot, so these one-time allocations fall before
        // the measurement. The counter covers this thread only, and tests on other threads do not
        // disturb it.
        _container.PutBack(_container.GetValue<Shot>());
        var before = GC.GetAllocatedBytesForCurrentThread();

        for (var i = 0; i < 1000; i++)
            _container.PutBack(_container.GetValue<Shot>());

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void The_debug_log_traces_the_filtered_types()
    {
        var container = new PoolContainer<Element>(true, 1);
        // The filter compares full type names, so Ping leaves no line below.
        container.PoolContainerDebugger!.TypesFilter.Add(typeof(Shot).FullName!);

        container.PutBack(container.GetValue<Shot>());
        container.PutBack(container.GetValue<Ping>());

        // The order is fixed: the pool is announced first, then the new element, its acquisition
        // and its release.
        Assert.Collection(
            _log.Lines,
            line => Assert.Equal("[Error] [PoolManagerDebugger] New pool Shot", line),
            line => Assert.StartsWith("[PoolManagerDebugger] Adding new element Shot ", line),
            line => Assert.StartsWith("[Error] [PoolManagerDebugger] Acquire Shot ", line),
            line => Assert.StartsWith("[PoolManagerDebugger] Release Shot ", line));
    }

    private abstract class Element : IPoolElement
    {
        public bool IsPoolElement { get; set; }

        public virtual bool IsPoolable => true;
    }

    private sealed class Shot : Element;

    private sealed class Mine(int power) : Element
    {
        public int Power { get; } = power;
    }

    private sealed class Ping : Element
    {
        public override bool IsPoolable => false;
    }
}
