using Vek.Cloud.Rooms;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Simulation.Servers;
using Vek.Simulation.Tests.Client;
using Vek.Simulation.Tests.Entities;
using Vek.Simulation.Tests.Skirmish;
using Vek.Toolkit.Battle;

namespace Vek.Engine.Shown.Skirmish;

/// <summary>The client of the first player and the battle server that it plays on, both in this process. The other nine are bots.</summary>
[CallbackOrder(int.MinValue)]
public sealed class Session : Component
{
    private readonly SkirmishInitializer _skirmish = new();
    private LocalClient _client = null!; // both with the object
    private Drivers _drivers = null!;

    public static Session Current { get; private set; } = null!;

    internal IEnumerable<Driver> Drivers => _drivers.All;

    protected override void OnCreated()
    {
        Current = this;
        _client = new LocalClient(Clock.Source);
        ClientInitialization.Init();
        Flag.Register(EntityManager.Instance.Factory);
        CharacterBehaviourCreateDelegate.Add(Views.Show);
        AmmoBehaviourCreateDelegate.Add(Views.Show);
        _drivers = new Drivers(seed: 1);
        StatisticsOverlayWidget.Create();
    }

    protected override void OnStarted()
    {
        foreach (var obstacle in Engine.Scenes.EngineScenes.Find<ObstacleBehaviour>())
        {
            if (obstacle is not DynamicObstacleBehaviour)
                GameplayManager.Instance.RegisterFixture(obstacle.Fixture);
        }

        OfflineBattleServer.Start(_skirmish);
        _client.Join(userId: 1, new RoomPassport("here", 0, 1, "yard", "token", isOfflineMode: true, RoomCreationOptions.Default()));
    }

    protected override void OnUpdate()
    {
        _client.Frame((int)(FrameTime.Delta * 1000f));
        if (_skirmish.Rules == null)
            return;

        _skirmish.Rules.IsTruce = false;
        _drivers.Step(FrameTime.Delta, isTruce: false);
    }

    /// <summary>The client itself ends with the process: the views, which go after this, still need it.</summary>
    protected override void OnDestroyed() => OfflineBattleServer.Stop();
}
