using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Testing;

namespace Vek.Engine.Tests.Objects;

public sealed class CallbackTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly HeadlessHost _host = new();

    public CallbackTests() => Calls.Clear();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_component_receives_its_lifecycle_callbacks_in_order()
    {
        var tank = new SceneObject("tank");
        tank.Add<Part>();
        Assert.Equal(["created", "enabled"], Calls);

        _host.Step();
        Assert.Equal(["created", "enabled", "started", "step", "update", "late"], Calls);

        Calls.Clear();
        tank.SetActive(false);
        _host.Step();
        tank.SetActive(true);
        tank.Destroy();
        Assert.False(tank.Exists());
        _host.Step();
        Assert.Equal(["disabled", "enabled", "disabled", "destroyed"], Calls);
    }

    [Fact]
    public void All_parts_of_a_tree_are_created_before_the_first_is_enabled()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        root.Add(new Part { Name = "root " });
        var turret = new SceneObject("turret", root.Transform);
        turret.Add(new Part { Name = "turret " });
        Assert.Empty(Calls);

        root.SetActive(true);

        Assert.Equal(["root created", "turret created", "root enabled", "turret enabled"], Calls);
    }

    [Fact]
    public void Frame_callbacks_follow_the_declared_order_and_then_creation()
    {
        var tank = new SceneObject("tank");
        tank.Add<Last>();
        tank.Add(new Part { Name = "a " });
        tank.Add(new Part { Name = "b " });
        tank.Add<First>();
        tank.SetActive(false);
        tank.SetActive(true);
        _host.Step();
        Calls.Clear();

        _host.Step();

        Assert.Equal(["first", "a update", "b update", "last"], Calls.Where(call => !call.EndsWith("step") && !call.EndsWith("late")));
    }

    [Fact]
    public void Siblings_reordered_during_activation_are_all_activated()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        for (var i = 0; i < 4; i++)
            new SceneObject($"child {i}", parent.Transform).Add<GoesToTheFront>();

        parent.SetActive(true);

        Assert.All(parent.Transform.Children, child => Assert.True(child.Object.Get<GoesToTheFront>()!.IsInFront));
    }

    [Fact]
    public void A_component_that_fails_everywhere_leaves_one_line_for_each_callback_and_a_running_game()
    {
        using var log = new LogCapture();
        var bad = new SceneObject("bad") { Layer = PhysicsLayers.Of("Character") };
        bad.Add<SphereCollider>();
        bad.Add<RigidBody>();
        bad.Add<Thrower>();
        bad.Add(new Part());
        var trigger = new SceneObject("zone");
        trigger.Add(new SphereCollider { IsTrigger = true });
        var wall = new SceneObject("wall") { Layer = PhysicsLayers.Of("ObstacleCollider") };
        wall.Add<BoxCollider>();

        _host.Step(10);
        _host.NotifyPauseChanged(true);
        _host.NotifyFocusChanged(false);
        trigger.DestroyNow();
        wall.DestroyNow();
        _host.Step(10);
        _host.Quit();
        bad.DestroyNow();

        string[] callbacks =
        [
            "OnCreated", "OnEnabled", "OnStarted", "OnFixedStep", "OnTriggerEnter", "OnContactBegin", "OnUpdate", "OnLateUpdate",
            "OnTriggerStay", "OnContactStay", "OnPause", "OnFocusLost", "OnTriggerExit", "OnContactEnd",
            "OnQuit", "OnDisabled", "OnDestroyed",
        ];
        Assert.Equal(callbacks.Order(), log.Errors.Select(line => line.Split(' ')[2]).Order());
        Assert.All(log.Errors, line => Assert.Contains("of Thrower on \"bad\" failed", line));
        Assert.Equal(20, Calls.Count(call => call == "update"));
    }

    private class Part : Component
    {
        public string Name { get; init; } = "";

        protected override void OnCreated() => Calls.Add(Name + "created");

        protected override void OnEnabled() => Calls.Add(Name + "enabled");

        protected override void OnDisabled() => Calls.Add(Name + "disabled");

        protected override void OnStarted() => Calls.Add(Name + "started");

        protected override void OnFixedStep() => Calls.Add(Name + "step");

        protected override void OnUpdate() => Calls.Add(Name + "update");

        protected override void OnLateUpdate() => Calls.Add(Name + "late");

        protected override void OnDestroyed() => Calls.Add(Name + "destroyed");
    }

    [CallbackOrder(-10)]
    private sealed class First : Component
    {
        protected override void OnUpdate() => Calls.Add("first");
    }

    [CallbackOrder(10)]
    private sealed class Last : Component
    {
        protected override void OnUpdate() => Calls.Add("last");
    }

    private sealed class GoesToTheFront : Component
    {
        public bool IsInFront { get; private set; }

        protected override void OnEnabled()
        {
            Transform.SetAsLastSibling();
            IsInFront = true;
        }
    }

    private sealed class Thrower : Component
    {
        protected override void OnCreated() => throw new InvalidOperationException();

        protected override void OnEnabled() => throw new InvalidOperationException();

        protected override void OnDisabled() => throw new InvalidOperationException();

        protected override void OnStarted() => throw new InvalidOperationException();

        protected override void OnFixedStep() => throw new InvalidOperationException();

        protected override void OnUpdate() => throw new InvalidOperationException();

        protected override void OnLateUpdate() => throw new InvalidOperationException();

        protected override void OnDestroyed() => throw new InvalidOperationException();

        protected override void OnPause(bool isPaused) => throw new InvalidOperationException();

        protected override void OnFocus(bool hasFocus) => throw new InvalidOperationException();

        protected override void OnQuit() => throw new InvalidOperationException();

        protected override void OnTriggerEnter(Collider other) => throw new InvalidOperationException();

        protected override void OnTriggerStay(Collider other) => throw new InvalidOperationException();

        protected override void OnTriggerExit(Collider other) => throw new InvalidOperationException();

        protected override void OnContactBegin(Contact contact) => throw new InvalidOperationException();

        protected override void OnContactStay(Contact contact) => throw new InvalidOperationException();

        protected override void OnContactEnd(Contact contact) => throw new InvalidOperationException();
    }
}
