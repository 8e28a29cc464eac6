/*
 * Creates four pools of overhead displays, for the hero, allies, enemies and boxes, and hands out
 * displays from them. OnCreate has to run before the first CreateHud, because the pool fields are
 * null until then, and OnDestroy cleans the pools up. Each display carries its pool with it, so it
 * can be returned without going through this class.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Owns the pools of character HUDs for one battle.</summary>
public sealed class HudFactory : ILifecycleListener
{
    private SceneObjectPool<PlayerHudWidget> _heroPool = null!;
    private SceneObjectPool<PlayerHudWidget> _allyPool = null!;
    private SceneObjectPool<PlayerHudWidget> _enemyPool = null!;
    private SceneObjectPool<PlayerHudWidget> _boxPool = null!;

    public void OnCreate()
    {
        var registry = GlobalRegistry.Instance!;
        _heroPool = PoolFactory.CreatePool<PlayerHudWidget>(registry.HudHero, 1, 1);
        _allyPool = PoolFactory.CreatePool<PlayerHudWidget>(registry.HudAlly, 5, 2);
        _enemyPool = PoolFactory.CreatePool<PlayerHudWidget>(registry.HudEnemy, 10, 3);
        _boxPool = PoolFactory.CreatePool<PlayerHudWidget>(registry.HudBox, 30, 10);
    }

    public void OnStart()
    {
    }

    public void OnStop()
    {
    }

    public void OnDestroy()
    {
        _heroPool.Cleanup();
        _allyPool.Cleanup();
        _enemyPool.Cleanup();
        _boxPool.Cleanup();
    }

    /// <summary>Takes the HUD that fits the character's type and team. The caller parents it and sets it up.</summary>
    public PlayerHudWidget CreateHud(StandardCharacterBehaviour behaviour)
    {
        // The arms are tried in order: a container gets a box display whatever its team, then the
        // hero's own vehicle is picked out, and only the rest is split by team. An allied vehicle
        // of another player therefore falls through to the ally pool.
        var pool = behaviour.CharacterType switch
        {
            StandardCharacterBehaviour.Type.Container => _boxPool,
            StandardCharacterBehaviour.Type.Vehicle when behaviour.IsHeroOwner => _heroPool,
            _ => behaviour.IsAlly ? _allyPool : _enemyPool,
        };
        var hud = pool.Acquire();
        // PlayerHudWidget.Release reads this; with no origin it would destroy the display instead
        // of returning it.
        hud.Origin = pool;
        return hud;
    }
}
