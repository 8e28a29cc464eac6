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
/// Gives every vehicle its ability. The ability ends with the vehicle, but its power waits for the owner's next one.
/// </summary>
public sealed class AbilitySystem : IGameWorldSystem, IAbilityPower
{
    // What may be missing from the full power, so that a client that rounds differently is not refused.
    private const float MinLoadRatio = 0.99f;

    private readonly List<Ability.Base> _abilities = [];
    private readonly List<Ability.Base> _broadcastAbilities = [];
    private readonly Dictionary<byte, float> _bufferedAbilityPower = []; // by owner

    /// <summary>Every damage in the world, for the living abilities.</summary>
    public event Action<DamageSystem.DamageInfo>? OnDamage;

    private event Action<AbilityConfig, Vehicle>? _onAbilityUsed;

    public GameWorld GameWorld { get; private set; } = null!;

    public void Init(GameWorld gameWorld) => GameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
        [HandlerInfo.Create<AbilityUsedHandlerAttribute, Action<AbilityConfig, Vehicle>>(handler => _onAbilityUsed += handler)];

    /// <summary>None for a character that has no ability.</summary>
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

    /// <summary>The abilities that came since the last call.</summary>
    public IReadOnlyList<Ability.Base> PopAddedAbilities()
    {
        if (_broadcastAbilities.Count == 0)
            return [];

        List<Ability.Base> added = [.. _broadcastAbilities];
        _broadcastAbilities.Clear();
        return added;
    }

    /// <summary>False when the character has no ability, or not enough power for it. An aim beyond its range is shortened.</summary>
    public bool ActivateAbility(int characterId, Vector2 aim)
    {
        if (GetAbilityByCharacterId(characterId) is not { Vehicle: { } vehicle } ability
            || ability.AbilityPower < MinLoadRatio * ability.MaxAbilityPower)
        {
            return false;
        }

        ability.Activate(Vector2.ClampLength(aim, ability.CurrentAbilityConfig.MaxRange + AntiCheat.RangeSlack));
        _onAbilityUsed?.Invoke(ability.CurrentAbilityConfig, vehicle);
        return true;
    }

    /// <summary>The power of one booster. A vehicle without an ability gets it.</summary>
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

    /// <param name="count">All power-ups that the vehicle has.</param>
    public void PowerUpAbility(Character character, int count)
    {
        if (GetAbilityByCharacterId(character.CharacterId) is { HasVehicle: true } ability)
            ability.PowerUp(count);
    }

    /// <summary>The character's ability costs no power any more.</summary>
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
        // An owner who gets a new vehicle before the old one is gone does not take its leap or its hiding along.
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

    /// <summary>Nobody stays in the air or out of sight when the battle is over.</summary>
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
