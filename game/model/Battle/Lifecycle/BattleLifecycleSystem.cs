using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Lifecycle;

/// <summary>
/// Tracks the battle's state and raises its events in the world. The room decides when to advance, and calls each step once.
/// </summary>
public sealed class BattleLifecycleSystem : IGameWorldSystem
{
    private GameWorld _gameWorld = null!;

    public event Action? OnBattlePrepared;

    public event Action? OnBattleStarted;

    public event Action? OnBattleFinished;

    /// <summary>Raised on every world tick while the battle is running.</summary>
    public event Action<float>? OnBattleUpdate;

    public enum BattleState
    {
        Created = 0,
        Prepared = 1,
        Started = 2,
        Finished = 3,
    }

    public BattleState State { get; private set; }

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<BattlePreparedHandlerAttribute, Action>(handler => OnBattlePrepared += handler),
        HandlerInfo.Create<BattleStartedHandlerAttribute, Action>(handler => OnBattleStarted += handler),
        HandlerInfo.Create<BattleFinishedHandlerAttribute, Action>(handler => OnBattleFinished += handler),
        HandlerInfo.Create<BattleUpdateHandlerAttribute, Action<float>>(handler => OnBattleUpdate += handler),
    ];

    public void InvokeBattlePrepared()
    {
        State = BattleState.Prepared;
        OnBattlePrepared?.Invoke();
    }

    public void InvokeBattleStarted()
    {
        State = BattleState.Started;
        OnBattleStarted?.Invoke();
    }

    /// <summary>Ends the battle: the world keeps ticking, but damage is disabled.</summary>
    public void InvokeBattleFinished()
    {
        _gameWorld.DamageSystem.IsDamageEnabled = false;
        State = BattleState.Finished;
        OnBattleFinished?.Invoke();
    }

    [WorldUpdateHandler]
    public void OnUpdate(float dt)
    {
        if (State == BattleState.Started)
            OnBattleUpdate?.Invoke(dt);
    }
}
