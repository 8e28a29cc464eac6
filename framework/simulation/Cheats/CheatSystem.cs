using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Cheats;

/// <summary>
/// Per-owner developer cheats: near-immortality, one-hit kills and an always-charged ability. The room, not the world, toggles them and
/// calls <see cref="Update"/> twice per second.
/// </summary>
public sealed class CheatSystem : IGameWorldSystem
{
    private const float ImmortalHealthMultiplier = 10;
    private const float HealBelow = 0.8f;
    private const int UltraDamage = 99999;

    private readonly HashSet<byte> _immortalOwners = [];
    private readonly HashSet<byte> _infAbilityOwners = [];
    private readonly HashSet<byte> _ultraDamageOwners = [];
    private GameWorld _world = null!;

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Toggles tenfold health and automatic healing. The multiplier applies only to the owner's current vehicles.</summary>
    public void ToggleImmortal(byte ownerId)
    {
        var healthMultiplier = Toggle(_immortalOwners, ownerId) ? ImmortalHealthMultiplier : 1;
        foreach (var character in _world.CharacterSystem.GetCharactersByOwner(ownerId))
        {
            if (character.CharacterType == CharacterType.Vehicle)
                character.HealthMultiplier = healthMultiplier;
        }
    }

    public void ToggleUltraDamage(byte ownerId) => Toggle(_ultraDamageOwners, ownerId);

    public void ToggleInfAbility(byte ownerId) => Toggle(_infAbilityOwners, ownerId);

    public void Update()
    {
        foreach (var character in _world.CharacterSystem.Characters)
        {
            if (_immortalOwners.Contains(character.OwnerId) && (float)character.Health / character.MaxHealth < HealBelow)
                _world.HealthSystem.HealBy(character, 1);

            if (_infAbilityOwners.Contains(character.OwnerId) && character.CharacterType == CharacterType.Vehicle)
                _world.FindSystem<IAbilityPower>()?.ChargeAbility(character);
        }
    }

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo)
    {
        if (!_ultraDamageOwners.Contains(ammo.OwnerId))
            return;

        ammo.DamageMultiplier = 0;
        ammo.DamageAdder = UltraDamage;
    }

    /// <summary>Toggles a cheat for an owner and returns its new state.</summary>
    private static bool Toggle(HashSet<byte> owners, byte ownerId) => owners.Add(ownerId) || !owners.Remove(ownerId);
}
