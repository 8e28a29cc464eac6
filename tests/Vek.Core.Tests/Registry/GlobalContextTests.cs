/*
 * Pins how managers are registered in GlobalContext and reached through the static accessors of
 * BaseManager, and how StaticSingleton makes objects on demand. This state belongs to the process,
 * so Dispose calls ProcessState.Reset after each test, which empties the context and the accessors
 * by running the registered clean-up actions. Several tests depend on that: they start from the
 * assumption that nothing is registered.
 */
using Vek.Core.Registry;

namespace Vek.Core.Tests.Registry;

public sealed class GlobalContextTests : IDisposable
{
    private interface IGreeter
    {
        string Greeting { get; }
    }

    public void Dispose() => ProcessState.Reset();

    [Fact]
    public void A_manager_is_reached_through_its_own_type_from_its_registration_on()
    {
        Assert.False(FriendManager.IsInitialized);
        var tooEarly = Assert.Throws<InvalidOperationException>(() => FriendManager.Instance);
        Assert.Equal("Manager is called before it added, T = " + typeof(FriendManager).FullName, tooEarly.Message);

        GlobalContext.Instance.Add<FriendManager>();

        Assert.True(FriendManager.IsInitialized);
        Assert.Same(GlobalContext.Instance.Get<FriendManager>(), FriendManager.Instance);
    }

    [Fact]
    public void A_type_is_registered_once_and_the_first_object_stays()
    {
        GlobalContext.Instance.Add<FriendManager>();
        var first = FriendManager.Instance;

        // The second Add must fail without replacing the object, since callers may already hold
        // the first one.
        Assert.Throws<ArgumentException>(() => GlobalContext.Instance.Add<FriendManager>());

        Assert.Same(first, GlobalContext.Instance.Get<FriendManager>());
    }

    [Fact]
    public void A_manager_is_not_found_through_its_base_type()
    {
        // Managers are looked up by their exact type, so a LoudGreeter does not answer for its
        // base class Greeter.
        GlobalContext.Instance.Add<LoudGreeter>();

        Assert.False(GlobalContext.Instance.Exist<Greeter>());
        var missing = Assert.Throws<ArgumentException>(() => GlobalContext.Instance.Get<Greeter>());
        Assert.Equal("Manager not found: " + typeof(Greeter).FullName, missing.Message);
    }

    [Fact]
    public void A_manager_behind_an_interface_is_bound_by_its_first_use()
    {
        GlobalContext.Instance.Add<Greeter>();
        // Greeter does not derive from this accessor, so adding it leaves the accessor unbound.
        // The first read of Instance fetches the manager from the context, and only then does
        // IsInitialized turn true.
        Assert.False(BaseManager<IGreeter, Greeter>.IsInitialized);

        Assert.Equal("hello", BaseManager<IGreeter, Greeter>.Instance.Greeting);

        Assert.True(BaseManager<IGreeter, Greeter>.IsInitialized);
    }

    [Fact]
    public void After_a_reset_accessors_find_the_new_manager_not_the_old_one()
    {
        GlobalContext.Instance.Add<FriendManager>();
        var old = FriendManager.Instance;

        // Clearing the context alone would not be enough: the accessor has to forget its object
        // too, or it would go on returning old.
        ProcessState.Reset();
        Assert.False(FriendManager.IsInitialized);
        GlobalContext.Instance.Add<FriendManager>();

        Assert.NotSame(old, FriendManager.Instance);
    }

    [Fact]
    public void A_singleton_is_made_once_until_it_is_reset()
    {
        var first = StaticSingleton<IGreeter, Greeter>.Instance;
        Assert.Same(first, StaticSingleton<IGreeter, Greeter>.Instance);

        // Both ways of resetting are tried: first this singleton on its own, then the reset of the
        // whole process. Each must lead to a new object.
        StaticSingleton<IGreeter, Greeter>.ResetInstance();
        var second = StaticSingleton<IGreeter, Greeter>.Instance;
        ProcessState.Reset();

        Assert.NotSame(first, second);
        Assert.NotSame(second, StaticSingleton<IGreeter, Greeter>.Instance);
    }

    [Fact]
    public void State_is_cleared_once_and_the_latest_first()
    {
        var cleared = "";
        Action first = () => cleared += "first ";
        ProcessState.OnReset(first);
        ProcessState.OnReset(() => cleared += "second ");
        // Registering the same delegate again changes nothing. If it counted, "first" would run
        // twice or move ahead of "second", because the latest action runs first.
        ProcessState.OnReset(first);

        ProcessState.Reset();

        Assert.Equal("second first ", cleared);
    }

    /// <summary>
    /// Naming itself as the type argument gives the class its own static Instance and
    /// IsInitialized.
    /// </summary>
    private sealed class FriendManager : BaseManager<FriendManager>;

    /// <summary>
    /// Implements IBaseManager directly and not through BaseManager, so it has no accessor of its
    /// own.
    /// </summary>
    private class Greeter : IGreeter, IBaseManager
    {
        public string Greeting => "hello";
    }

    private sealed class LoudGreeter : Greeter;
}
