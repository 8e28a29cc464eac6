using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Cheats;

/// <summary>
/// What developers may switch on for an owner: a hard life to lose, deadly shots, an ability that is always charged. The room switches it
/// and calls <see cref="Update"/> twice a second; the world does not.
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

    /// <summary>Ten times the health for the vehicles that the owner has now, and soon full again.</summary>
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

            if (_infAbilityOwners.Contains(character.OwnerId))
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

    /// <summary>Tells whether it is on now.</summary>
    private static bool Toggle(HashSet<byte> owners, byte ownerId) => owners.Add(ownerId) || !owners.Remove(ownerId);
}
