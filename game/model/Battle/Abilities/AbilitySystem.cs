using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Play;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>
/// Gives every vehicle its ability. The ability is destroyed with the vehicle, but its power carries over to the owner's next one.
/// </summary>
public sealed class AbilitySystem : IGameWorldSystem, IAbilityPower
{
    // Slightly less than a full charge is accepted, since a client may round differently.
    private const float MinLoadRatio = 0.99f;

    private readonly List<Ability.Base> _abilities = [];
    private readonly List<Ability.Base> _broadcastAbilities = [];
    private readonly Dictionary<byte, float> _bufferedAbilityPower = []; // by owner

    /// <summary>Forwards every damage in the world to the live abilities.</summary>
    public event Action<DamageSystem.DamageInfo>? OnDamage;

    private event Action<AbilityConfig, Vehicle>? _onAbilityUsed;

    public GameWorld GameWorld { get; private set; } = null!;

    /// <summary>Checks whether a vehicle is in a state to use its ability.</summary>
    public Predicate<Vehicle>? ValidateActivation { get; set; }

    public void Init(GameWorld gameWorld) => GameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
        [HandlerInfo.Create<AbilityUsedHandlerAttribute, Action<AbilityConfig, Vehicle>>(handler => _onAbilityUsed += handler)];

    /// <summary>Returns a character's ability, or null if it has none.</summary>
    public Ability.Base? GetAbilityByCharacterId(int characterId)
    {
        foreach (var ability in _abilities)
        {
            if (ability.CharacterId == characterId)
                return ability;
        }

        return null;
    }

    public void ForEachAbility(Action<Ability.Base> action) => _abilities.ForEach(action);

    /// <summary>Returns the abilities added since the last call.</summary>
    public IReadOnlyList<Ability.Base> PopAddedAbilities()
    {
        if (_broadcastAbilities.Count == 0)
            return [];

        List<Ability.Base> added = [.. _broadcastAbilities];
        _broadcastAbilities.Clear();
        return added;
    }

    /// <summary>
    /// Activates a character's ability, clamping the aim to its range. Returns false without an ability, without enough power, or while the
    /// vehicle can't act.
    /// </summary>
    public bool ActivateAbility(int characterId, Vector2 aim)
    {
        if (GetAbilityByCharacterId(characterId) is not { Vehicle: { } vehicle } ability
            || ability.AbilityPower < MinLoadRatio * ability.MaxAbilityPower
            || ValidateActivation?.Invoke(vehicle) == false)
        {
            return false;
        }

        GameWorld.CharacterSystem.ApplyMovement(vehicle);
        var config = ability.CurrentAbilityConfig;
        ability.Activate(Vector2.ClampLength(aim, config.MinRange, config.MaxRange + AntiCheat.RangeSlack));
        _onAbilityUsed?.Invoke(ability.CurrentAbilityConfig, vehicle);
        return true;
    }

    /// <summary>Adds one booster's worth of power, first creating the vehicle's ability if it has none.</summary>
    public void AddAbility(Character character)
    {
        if ((GetAbilityByCharacterId(character.CharacterId) ?? Create(character)) is { } ability)
            ability.AbilityPower += ability.MaxAbilityPower * PlayConfigStorage.PlayConfig.Mode.BoosterAddPower;
    }

    public void SetPower(Character character, float power)
    {
        if (GetAbilityByCharacterId(character.CharacterId) is { } ability)
            ability.AbilityPower = power;
    }

    public bool IsMax(Character character) =>
        GetAbilityByCharacterId(character.CharacterId) is { } ability && ability.AbilityPower >= ability.MaxAbilityPower;

    public void ChargeAbility(Character character)
    {
        if (GetAbilityByCharacterId(character.CharacterId) is { } ability)
            ability.AbilityPower = ability.MaxAbilityPower;
        else
            Log.Error("ability system :: ability is null");
    }

    /// <param name="count">The vehicle's total number of power-ups.</param>
    public void PowerUpAbility(Character character, int count)
    {
        if (GetAbilityByCharacterId(character.CharacterId) is { HasVehicle: true } ability)
            ability.PowerUp(count);
    }

    /// <summary>Makes a character's ability cost no power.</summary>
    public void SetAbilityInfinite(Character character)
    {
        if (GetAbilityByCharacterId(character.CharacterId) is { } ability)
            ability.IsInfinite = true;
    }

    public void Destroy(Ability.Base ability)
    {
        _abilities.Remove(ability);
        _broadcastAbilities.Remove(ability);
        ability.Destroy();
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle)
    {
        // If the owner's old vehicle is still alive, end its leap or stealth.
        foreach (var earlier in _abilities)
        {
            if (earlier.OwnerId == vehicle.OwnerId)
                earlier.OnDeactivate();
        }

        if (Create(vehicle) is { } ability && _bufferedAbilityPower.Remove(vehicle.OwnerId, out var power))
            ability.AbilityPower = power;
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        if (GetAbilityByCharacterId(vehicle.CharacterId) is not { } ability)
            return;

        if (ability.AbilityPower > 0)
            _bufferedAbilityPower[vehicle.OwnerId] = ability.AbilityPower;

        Destroy(ability);
    }

    [DamageHandler]
    public void OnDamageHandler(DamageSystem.DamageInfo info) => OnDamage?.Invoke(info);

    /// <summary>Deactivates all abilities, so that no vehicle stays in mid-leap or hidden after the battle.</summary>
    [BattleFinishedHandler]
    public void OnBattleFinished() => _abilities.ForEach(static ability => ability.OnDeactivate());

    private Ability.Base? Create(Character character)
    {
        var player = GameWorld.GetSystem<BattleInfoSystem>()!.GetPlayerInfo(character.OwnerId);
        if (character is not Vehicle vehicle || player?.VehicleSlot.GetAbilityConfig(-1) is not { } config)
        {
            Log.Error("ability system :: no attached ability");
            return null;
        }

        var ability = AbilityFactory.Create(this, player, config);
        ability.OnVehicleCreated(vehicle);
        _abilities.Add(ability);
        _broadcastAbilities.Add(ability);
        return ability;
    }
}
