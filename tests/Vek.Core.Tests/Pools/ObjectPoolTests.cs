/*
 * Pins the life cycle of pooled objects: when they are made, enabled, disabled and destroyed, and
 * in which order they are reused. The helper Pool builds a pool whose delegates record each call
 * in _steps, and Steps hands out that record and clears it, so an assertion sees only what
 * happened since the previous one. Further tests cover creation with a parameter, a separate pool
 * for each key, and PoolCounter, which counts the holders of a shared object.
 */
using Vek.Core.Pools;
using Vek.Core.Unplaced;

namespace Vek.Core.Tests.Pools;

public class ObjectPoolTests
{
    private readonly List<string> _steps = [];
    private int _made;

    [Fact]
    public void Objects_are_reused_newest_first_and_only_reused_ones_are_enabled()
    {
        var pool = Pool(3);
        var (a, b, c, d) = (pool.Acquire(), pool.Acquire(), pool.Acquire(), pool.Acquire());
        Assert.Equal(["make 1", "make 2", "make 3", "make 4"], Steps());

        // The pool holds three, so the fourth release returns false; that object is still disabled
        // before it is destroyed.
        Assert.True(pool.Release(a) && pool.Release(b) && pool.Release(c));
        Assert.False(pool.Release(d));
        Assert.Equal(["disable 1", "disable 2", "disable 3", "disable 4", "destroy 4"], Steps());

        // The object released last comes back first, so c precedes b and only a stays in the pool.
        Assert.Equal((c, b), (pool.Acquire(), pool.Acquire()));
        Assert.Equal(["enable 3", "enable 2"], Steps());
        Assert.Equal(1, pool.ObjectsAmount);
    }

    [Fact]
    public void A_disabled_pool_keeps_nothing_and_a_reset_empties_it_from_the_top()
    {
        var pool = Pool(2);
        var (a, b) = (pool.Acquire(), pool.Acquire());
        pool.Release(a);
        pool.Release(b);
        // Throws away the steps of the setup.
        Steps();

        pool.IsEnabled = false;
        // Two objects are idle here, yet a disabled pool makes a third instead of reusing one, and
        // destroys it on release.
        Assert.False(pool.Release(pool.Acquire()));
        Assert.Equal(["make 3", "disable 3", "destroy 3"], Steps());

        // Objects kept from before the pool was disabled are still there to clear. Each is
        // disabled once more before it is destroyed, although its release already did that.
        pool.Reset();
        Assert.Equal(["disable 2", "destroy 2", "disable 1", "destroy 1"], Steps());
        Assert.Equal(0, pool.ObjectsAmount);
    }

    [Fact]
    public void A_parameter_reaches_only_new_objects_and_a_step_that_throws_leaves_the_pool_usable()
    {
        var pool = new ObjectPool<string, int>(1)
        {
            ConstructorWithParam = number => number < 0 ? throw new ArgumentOutOfRangeException(nameof(number)) : "made of " + number,
            Enabler = _ => _steps.Add("enabled"),
        };

        // The failed construction must not use up the single place in the pool, which the next
        // lines rely on.
        Assert.Throws<ArgumentOutOfRangeException>(() => pool.Acquire(-1));
        var first = pool.Acquire(7);
        pool.Release(first);

        Assert.Equal("made of 7", first);
        // The 8 is ignored because an idle object exists.
        Assert.Same(first, pool.Acquire(8));
        // Acquiring with a parameter does not run the Enabler, not even for a reused object,
        // unlike the plain Acquire above.
        Assert.Empty(_steps);
        // The only object is in use and no parameterless Constructor is set, so nothing can be
        // made.
        Assert.Throws<InvalidOperationException>(() => pool.Acquire());
    }

    [Fact]
    public void Each_key_has_a_pool_of_its_own_size()
    {
        var asked = new List<string>();
        // The callback gives the size of a key's pool, here the key's length, and must be asked
        // once per key, when its pool is first needed.
        var pools = new ObjectMultiPool<object, int, string>(key =>
        {
            asked.Add(key);
            return key.Length;
        })
        {
            Constructor = () => new object(),
        };

        var shot = pools.Acquire("a");
        pools.Release("a", shot);
        // The pool for "a" holds one object, so this second one is turned away; otherwise it would
        // be the newest and come back instead of shot.
        pools.Release("a", new object());

        Assert.Same(shot, pools.Acquire("a"));
        Assert.NotSame(shot, pools.Acquire("bb"));
        Assert.Equal((1, 2), (pools.GetPool("a").MaxSize, pools.GetPool("bb").MaxSize));
        Assert.Equal(["a", "bb"], asked);
    }

    [Fact]
    public void The_last_release_returns_a_shared_object_to_its_pool()
    {
        var returned = 0;
        var counter = new PoolCounter(() => returned++);

        // Releasing without a prior Retain still runs the callback, and the counter stays at 0
        // instead of going to -1.
        counter.Release();
        Assert.Equal((1, 0), (returned, counter.Counter));

        // With two holders, only the second release may return the object.
        counter.Retain();
        counter.Retain();
        counter.Release();
        Assert.Equal((1, 1), (returned, counter.Counter));
        counter.Release();
        Assert.Equal((2, 0), (returned, counter.Counter));
    }

    private ObjectPool<string> Pool(int size) => new(size)
    {
        Constructor = () =>
        {
            // The number doubles as the object's value, so the steps show which object was meant.
            _steps.Add("make " + ++_made);
            return _made.ToString();
        },
        Enabler = obj => _steps.Add("enable " + obj),
        Disabler = obj => _steps.Add("disable " + obj),
        Destoyer = obj => _steps.Add("destroy " + obj),
    };

    private string[] Steps()
    {
        var steps = _steps.ToArray();
        _steps.Clear();
        return steps;
    }
}
