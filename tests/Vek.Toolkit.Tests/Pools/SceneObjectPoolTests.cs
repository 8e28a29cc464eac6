/*
 * Exercises SceneObjectPool and UiObjectsPool with a small Card component on a headless engine.
 * The constructor registers a template that builds each card at Vector3.Up, and the pools parent
 * the cards under one shared list object. A card writes down the pool's Enable, Disable and
 * Destroy calls in its Steps, so a test can check their order. Where destruction waits for the end
 * of a frame, the test steps the host before it counts.
 */
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Testing;
using Vek.Toolkit.Pools;

namespace Vek.Toolkit.Tests.Pools;

public sealed class SceneObjectPoolTests : IDisposable
{
    /// <summary>
    /// Field initializers run in textual order, so the host exists before the parent object is
    /// created.
    /// </summary>
    private readonly HeadlessHost _host = new();
    private readonly Transform _parent = new SceneObject("list").Transform;

    public SceneObjectPoolTests() => ObjectTemplates.Register<Card>(() =>
    {
        var card = new SceneObject("card");
        card.Transform.LocalPosition = Vector3.Up;
        card.Add<Card>();
        return card;
    });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Preloaded_objects_are_inactive_and_limited_to_the_pools_capacity()
    {
        var made = new List<Card>();
        var pool = new SceneObjectPool<Card>("Card", _parent, 3) { OnCreateObject = (_, card) => made.Add(card) };

        // Five cards are built for a capacity of 3. The two extra ones are destroyed, which shows
        // only after the step, so made holds 5 while the pool and the parent hold 3.
        pool.Preload(5);
        _host.Step();

        Assert.Equal((3, 3, 5), (pool.ObjectsAmount, _parent.ChildCount, made.Count));
        Assert.Equal(2, made.Count(card => !card.Exists()));
        Assert.All(made, card => Assert.Equal("disabled", card.Steps[0]));

        var later = new SceneObject("later").Transform;
        pool.SetElementsParent(later);
        Assert.Equal((0, 3), (_parent.ChildCount, later.ChildCount));

        pool.Cleanup();
        _host.Step();
        Assert.Equal(0, later.ChildCount);
    }

    [Fact]
    public void A_reused_object_is_reset_to_its_templates_position()
    {
        var pool = new SceneObjectPool<Card>("Card", _parent, 3);
        var card = pool.Acquire();
        // A newly built card gets neither Enable nor Disable; the two steps checked at the end
        // come from one release and one reuse.
        Assert.Empty(card.Steps);
        card.Transform.LocalPosition = Vector3.Right;

        pool.Release(card);
        Assert.False(card.Object.IsActive);

        Assert.Same(card, pool.Acquire());
        Assert.True(card.Object.IsActive);
        Assert.Equal(Vector3.Up, card.Transform.LocalPosition);
        Assert.Equal(["disabled", "enabled"], card.Steps);
    }

    [Fact]
    public void A_pool_outlives_the_scene_of_its_objects()
    {
        var pool = new SceneObjectPool<Card>("Card", _parent, 3);
        pool.Preload(2);
        _parent.Object.DestroyNow();

        pool.Cleanup();

        Assert.Equal(0, pool.ObjectsAmount);
    }

    [Fact]
    public void A_list_keeps_the_order_in_which_it_was_filled()
    {
        using var log = new LogCapture();
        var list = new UiObjectsPool<Card>("Card", _parent, 5);
        var (a, b, c) = (list.Acquire(), list.Acquire(), list.Acquire());

        list.ReleaseAllAcquired();
        Card[] again = [list.Acquire(), list.Acquire(), list.Acquire()];

        // The instances come back last released first, yet each acquired card takes the next
        // sibling index, so the visible order follows the Acquire calls.
        Assert.Equal([c, b, a], again);
        Assert.Equal([0, 1, 2], again.Select(card => card.Transform.SiblingIndex));

        list.Release(a);
        // The first release is valid and silent; the second finds the card no longer acquired and
        // logs the single error.
        list.Release(a);
        Assert.Equal(["[Error] Object was not spawned thrue pool"], log.Errors);
    }

    private sealed class Card : Component, IPoolable
    {
        public List<string> Steps { get; } = [];

        public void Enable() => Steps.Add("enabled");

        public void Disable() => Steps.Add("disabled");

        public void Destroy() => Steps.Add("destroyed");
    }
}
