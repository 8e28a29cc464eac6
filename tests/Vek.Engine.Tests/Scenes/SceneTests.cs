using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Scenes;
using Vek.Testing;

namespace Vek.Engine.Tests.Scenes;

public sealed class SceneTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly HeadlessHost _host = new();

    public SceneTests()
    {
        Calls.Clear();
        EngineScenes.Register("lobby", () => Witness("lobby"));
        EngineScenes.Register("battle", () => Witness("battle"));
        EngineScenes.Register("map", () => Witness("map"));
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_scene_replaces_the_old_ones_after_the_frame_and_keeps_persistent_objects()
    {
        Load("lobby");
        var kept = new SceneObject("scheduler");
        kept.SurviveSceneChange();
        Calls.Clear();

        EngineScenes.Load("battle");
        Assert.NotNull(EngineScenes.First<Witnessing>()); // callers go on working in the old scene
        Assert.Equal("lobby", EngineScenes.Active.Name);

        _host.Step();

        Assert.Equal(["lobby gone", "battle here"], Calls);
        Assert.Equal("battle", EngineScenes.Active.Name);
        Assert.True(kept.Exists());
    }

    [Fact]
    public void A_map_loads_additively_and_unloads_with_the_battle()
    {
        Load("battle");

        EngineScenes.LoadAdditive("map");
        _host.Step();
        Assert.Equal("battle", EngineScenes.Active.Name);
        Assert.Equal(["battle", "map"], EngineScenes.Find<Witnessing>().Select(witness => witness.Object.Name));

        Load("lobby");
        Assert.Equal(["lobby"], EngineScenes.Find<Witnessing>().Select(witness => witness.Object.Name));
    }

    [Fact]
    public void A_map_that_is_still_being_prepared_does_not_appear_in_the_next_scene()
    {
        var preparation = new TaskCompletionSource();
        EngineScenes.Register("slow map", () => Calls.Add("map built"), () => preparation.Task);
        Load("battle");
        EngineScenes.LoadAdditive("slow map");
        Load("lobby");

        preparation.SetResult();
        _host.Step();

        Assert.DoesNotContain("map built", Calls);
    }

    [Fact]
    public void An_object_may_unload_its_whole_scene_while_it_is_destroyed()
    {
        EngineScenes.LoadAdditive("map");
        _host.Step();
        EngineScenes.First<Witnessing>()!.Object.Add<TakesItsSceneAlong>();
        Calls.Clear();

        EngineScenes.First<Witnessing>()!.Object.Destroy();
        _host.Step();

        Assert.Equal(["map gone"], Calls);
    }

    [Fact]
    public void A_scene_that_loads_the_next_one_lasts_one_frame()
    {
        EngineScenes.Register("loading", () => new SceneObject("loading").Add<LeadsOn>());

        Load("loading");
        Assert.Equal("loading", EngineScenes.Active.Name);

        _host.Step();
        Assert.Equal("lobby", EngineScenes.Active.Name);
    }

    [Fact]
    public void A_scene_with_deferred_activation_waits_at_90_percent()
    {
        var loading = EngineScenes.Load("lobby");
        loading.IsActivationAllowed = false;
        _host.Step(3);
        Assert.Equal(0.9f, loading.Progress);
        Assert.False(loading.IsDone);
        Assert.Null(EngineScenes.First<Witnessing>());

        loading.IsActivationAllowed = true;
        _host.Step();

        Assert.True(loading.IsDone);
        Assert.NotNull(EngineScenes.First<Witnessing>());
    }

    [Fact]
    public void A_missing_or_broken_scene_is_reported_and_the_game_continues()
    {
        using var log = new LogCapture();
        EngineScenes.Register("broken", () =>
        {
            Witness("half");
            throw new FormatException("no such map");
        });

        Assert.True(EngineScenes.Load("lobbby").IsDone);
        _host.Step();
        Load("broken");
        _host.Step();

        Assert.Contains("no scene \"lobbby\"", log.Errors.First());
        Assert.Contains("\"broken\" is incomplete", log.Errors.Last());
        Assert.Equal("half", EngineScenes.First<Witnessing>()!.Object.Name);
    }

    [Fact]
    public void A_thousand_scene_changes_and_ten_thousand_pooled_objects_leak_nothing()
    {
        EngineScenes.Register("arena", () =>
        {
            for (var i = 0; i < 20; i++)
                NewShot();
        });
        Load("arena");
        PlayThrough(changes: 20, pooled: 200);
        var components = EngineScenes.Find<Component>(includeInactive: true).Count;
        var memory = GC.GetTotalMemory(forceFullCollection: true);

        PlayThrough(changes: 1000, pooled: 10_000);

        Assert.Equal(components, EngineScenes.Find<Component>(includeInactive: true).Count);
        var kept = GC.GetTotalMemory(forceFullCollection: true) - memory;
        Assert.InRange(kept, long.MinValue, 1_000_000); // leaking one object in ten would exceed this
    }

    private void PlayThrough(int changes, int pooled)
    {
        var pool = new Stack<SceneObject>();
        for (var i = 0; i < pooled; i++)
        {
            var shot = pool.TryPop(out var idle) ? idle : NewShot();
            shot.SetActive(true);
            if (i % 50 == 0)
                _host.Step();

            shot.SetActive(false);
            pool.Push(shot);
            if (i % 10 == 0)
                pool.Pop().Destroy();
        }

        for (var i = 0; i < changes; i++)
            Load("arena");
    }

    private static SceneObject NewShot()
    {
        var shot = new SceneObject("shot");
        shot.Add(new SphereCollider { IsTrigger = true });
        shot.Add<RigidBody>();
        shot.Add<Witnessing>();
        return shot;
    }

    private void Load(string name)
    {
        EngineScenes.Load(name);
        _host.Step();
    }

    private static void Witness(string name) => new SceneObject(name).Add<Witnessing>();

    private sealed class TakesItsSceneAlong : Component
    {
        protected override void OnDestroyed() => EngineScenes.Unload("map");
    }

    private sealed class LeadsOn : Component
    {
        protected override void OnCreated() => EngineScenes.Load("lobby");
    }

    private sealed class Witnessing : Component
    {
        protected override void OnCreated() => Record("here");

        protected override void OnDestroyed() => Record("gone");

        private void Record(string what)
        {
            if (Object.Name != "shot")
                Calls.Add($"{Object.Name} {what}");
        }
    }
}
