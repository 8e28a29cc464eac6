using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Tests.Objects;

public sealed class CallbackTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly HeadlessHost _host = new();

    public CallbackTests() => Calls.Clear();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_component_lives_through_its_callbacks_in_order()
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

    private sealed class Part : Component
    {
        protected override void OnCreated() => Calls.Add("created");

        protected override void OnEnabled() => Calls.Add("enabled");

        protected override void OnDisabled() => Calls.Add("disabled");

        protected override void OnStarted() => Calls.Add("started");

        protected override void OnFixedStep() => Calls.Add("step");

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnLateUpdate() => Calls.Add("late");

        protected override void OnDestroyed() => Calls.Add("destroyed");
    }
}
