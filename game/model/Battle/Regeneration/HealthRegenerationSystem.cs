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
/// Gradually heals vehicles that are out of combat. It tracks all vehicles, but heals only those that the mode has enabled.
/// </summary>
public sealed class HealthRegenerationSystem : IGameWorldSystem
{
    private readonly Dictionary<int, RegenerationInfo> _regenerationData = []; // by the vehicle's character id
    private readonly HashSet<int> _enabledForCharactersIds = [];
    private GameWorld _gameWorld = null!;
    private bool _isDisabled;

    public enum RegenerationState
    {
        /// <summary>The vehicle is at full health or was recently in combat.</summary>
        WaitToStart = 0,

        Regenerating = 1,
    }

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void EnableHeal(int characterId) => _enabledForCharactersIds.Add(characterId);

    public void DisableHeal(int characterId) => _enabledForCharactersIds.Remove(characterId);

    /// <summary>Stops all regeneration for the rest of the battle.</summary>
    public void Disable() => _isDisabled = true;

    /// <summary>Returns a living vehicle's regeneration state, or null for any other id.</summary>
    public RegenerationInfo? GetHealthRegenerationInfo(int characterId) => _regenerationData.GetValueOrDefault(characterId);

    /// <summary>Heals one step, if healing is enabled for the vehicle.</summary>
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
        DisableHeal(vehicle.CharacterId); // character ids are reused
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

    /// <summary>Tracks the time since a vehicle was last in combat or last healed.</summary>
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
