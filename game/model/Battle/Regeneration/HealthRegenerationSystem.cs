using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Play;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Damage;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Regeneration;

/// <summary>
/// Heals vehicles that keep out of the fight, little by little. It watches all of them, but heals only those for which the rules of the
/// mode ask it to.
/// </summary>
public sealed class HealthRegenerationSystem : IGameWorldSystem
{
    private readonly Dictionary<int, RegenerationInfo> _regenerationData = []; // by the vehicle's character id
    private readonly HashSet<int> _enabledForCharactersIds = [];
    private GameWorld _gameWorld = null!;
    private bool _isDisabled;

    public enum RegenerationState
    {
        /// <summary>The vehicle is whole, or was in the fight a moment ago.</summary>
        WaitToStart = 0,

        Regenerating = 1,
    }

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void EnableHeal(int characterId) => _enabledForCharactersIds.Add(characterId);

    public void DisableHeal(int characterId) => _enabledForCharactersIds.Remove(characterId);

    /// <summary>Nobody heals any more in this battle.</summary>
    public void Disable() => _isDisabled = true;

    /// <summary>None for what is no living vehicle.</summary>
    public RegenerationInfo? GetHealthRegenerationInfo(int characterId) => _regenerationData.GetValueOrDefault(characterId);

    /// <summary>One step, if the vehicle may heal at all.</summary>
    public void Heal(Vehicle vehicle)
    {
        if (_enabledForCharactersIds.Contains(vehicle.CharacterId))
            _gameWorld.HealthSystem.ProcessHeal(vehicle, (int)(PlayConfigStorage.PlayConfig.RegenerationPercentage * vehicle.MaxHealth));
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle)
    {
        if (vehicle.VehicleConfig != null)
            _regenerationData[vehicle.CharacterId] = new RegenerationInfo(vehicle);
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        _regenerationData.Remove(vehicle.CharacterId);
        DisableHeal(vehicle.CharacterId); // the id comes back with somebody else's vehicle
    }

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo) => GetHealthRegenerationInfo(ammo.OwnerCharacterId)?.Interrupt();

    [DamageHandler]
    public void OnDamaged(DamageSystem.DamageInfo damageInfo) => GetHealthRegenerationInfo(damageInfo.Victim.CharacterId)?.Interrupt();

    [BattleUpdateHandler]
    public void OnUpdate(float dt)
    {
        if (_isDisabled)
            return;

        var config = PlayConfigStorage.PlayConfig;
        foreach (var info in _regenerationData.Values)
        {
            var limit = info.State == RegenerationState.Regenerating ? config.RegenerationPeriod : config.RegenerationAwait;
            if (info.RegenerationTimer.ElapsedMilliseconds <= limit * 1000)
                continue;

            info.Interrupt();
            if (info.Vehicle.Health >= info.Vehicle.MaxHealth)
                continue;

            info.State = RegenerationState.Regenerating;
            Heal(info.Vehicle);
        }
    }

    /// <summary>How long a vehicle has been out of the fight, or since it healed last.</summary>
    public sealed class RegenerationInfo(Vehicle vehicle)
    {
        public Vehicle Vehicle { get; } = vehicle;

        public Stopwatch RegenerationTimer { get; } = Stopwatch.StartNew();

        public RegenerationState State { get; internal set; }

        internal void Interrupt()
        {
            RegenerationTimer.Restart();
            State = RegenerationState.WaitToStart;
        }
    }
}
