using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Simulation.Characters;
using Vek.Simulation.Records;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Ammunition;

/// <summary>Owns all shots of a world, from firing until the tick after they end.</summary>
public sealed class AmmoSystem : IGameWorldSystem
{
    // Parallel lists: the same index refers to the same shot.
    private readonly List<Ammo> _ammo = [];
    private readonly List<AmmoControl> _controls = [];

    private readonly List<short> _requestedToDestroy = [];
    private GameWorld _world = null!;

    public event Action<Ammo>? OnAmmoCreated;

    public event Action<Ammo>? OnAmmoDestroyed;

    /// <summary>The ammo factory, where a game registers its custom ammo.</summary>
    public AmmoFactory Factory { get; private set; } = null!;

    public IReadOnlyList<Ammo> Ammo => _ammo;

    public IReadOnlyList<AmmoControl> Controls => _controls;

    public void Init(GameWorld gameWorld)
    {
        _world = gameWorld;
        Factory = new AmmoFactory(gameWorld);
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<AmmoCreatedHandlerAttribute, Action<Ammo>>(handler => OnAmmoCreated += handler),
        HandlerInfo.Create<AmmoDestroyedHandlerAttribute, Action<Ammo>>(handler => OnAmmoDestroyed += handler),
    ];

    /// <summary>
    /// Fires a shot with the character's current damage modifiers. Returns null if the character is no longer in the world.
    /// </summary>
    public Ammo? CreateAmmo(
        Character owner,
        Vector2 position,
        Vector2 aimPoint,
        AmmoConfig config,
        string? userData = null,
        DataTable? extendedUserData = null,
        byte shotIndex = 0)
    {
        if (_world.CharacterSystem.GetCharacterById(owner.CharacterId) is not { } shooter)
            return null;

        return CreateAmmo(new ShotParameters(config, position, aimPoint)
        {
            OwnerCharacterId = shooter.CharacterId,
            OwnerId = shooter.OwnerId,
            DamageAdder = shooter.DamageAdder,
            DamageMultiplier = shooter.DamageDealingMultiplier,
            UserData = userData,
            ExtendedUserData = extendedUserData,
            ShotIndex = shotIndex,
        });
    }

    /// <summary>Fires a shot. Returns null for an unsupported ammo type.</summary>
    public Ammo? CreateAmmo(in ShotParameters shot)
    {
        var ammo = Factory.CreateAmmo(shot.Config);
        ammo?.Setup(shot);
        if (ammo == null || Factory.CreateAmmoControl(ammo) is not { } control)
        {
            Log.Error("Ammo system received unsupported ammo config type = " + shot.Config.GetType().Name);
            return null;
        }

        _ammo.Add(ammo);
        _controls.Add(control);
        OnAmmoCreated?.Invoke(ammo);
        return ammo;
    }

    /// <summary>Ends a shot on the next tick. It is removed from the world one tick later.</summary>
    public void RequestDestroyAmmo(short ammoId) => _requestedToDestroy.Add(ammoId);

    public void Record(BattleRecord.Frame frame) => frame.Record(_ammo);

    [WorldUpdateHandler]
    public void Update(float delta)
    {
        var point = PerformanceMeter.Register(WorldPerformancePointType.BattleAmmoUpdate);
        RemoveDead();
        foreach (var ammo in _ammo)
            ammo.IsAlive &= !_requestedToDestroy.Contains(ammo.AmmoId);

        _requestedToDestroy.Clear();
        for (int i = 0, count = _controls.Count; i < count; i++)
            _controls[i].Update(delta);

        point?.Done();
    }

    private void RemoveDead()
    {
        for (var i = _ammo.Count - 1; i >= 0; i--)
        {
            var ammo = _ammo[i];
            if (ammo.IsAlive)
                continue;

            _ammo.FastRemoveAtIndex(i);
            _controls.FastRemoveAtIndex(i);
            OnAmmoDestroyed?.Invoke(ammo);
        }
    }
}
