using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Rules;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.PowerUps;

/// <summary>
/// Applies collected power-ups to a vehicle's health, shots and ability, by the mode's tables. A mode with power-ups activates this system
/// and counts them.
/// </summary>
public sealed class PowerUpSystem : IGameWorldSystem
{
    private readonly Dictionary<int, int> _powerUps = []; // by the vehicle's character id
    private GameWorld _gameWorld = null!;
    private bool _isActive;
    private bool _isOnlyReal;

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void Activate() => _isActive = true;

    /// <summary>Activates the system for players only, not for bots.</summary>
    public void ActivateForRealPlayers()
    {
        _isActive = true;
        _isOnlyReal = true;
    }

    /// <param name="count">The vehicle's total number of power-ups, not only the new ones.</param>
    public void SetPowerUp(Character character, int count)
    {
        if (!_isActive || _gameWorld.OwnerSystem.GetOwner(character.OwnerId) is not { } owner)
            return;

        if (_isOnlyReal && owner.GetOpponent()?.IsBot == true)
            return;

        _powerUps[character.CharacterId] = count;
        _gameWorld.GetSystem<AbilitySystem>()!.PowerUpAbility(character, count);
        var delta = GetHealthCurve()?.ImproveHealthDelta(character.Config.MaxHealth, count) ?? 0;
        _gameWorld.HealthSystem.ChangeMaxHealth(character, character.HealthMultiplier, (int)delta);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character) => _powerUps.Remove(character.CharacterId);

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo)
    {
        // The damage type can't be used here: it is still that of the previous shot, which may have been fired from stealth.
        if (ammo.AmmoConfig.IsRegular() && _powerUps.TryGetValue(ammo.OwnerCharacterId, out var count))
            ammo.DamageAdder += (int)(GetDamageCurve()?.ImproveDamageDelta(ammo.Damage, count) ?? 0);
    }

    // The tutorial gives health for power-ups, but neither damage nor a better ability.
    private GameConfigModel.PowerUpModeModel? GetHealthCurve() =>
        _gameWorld.GetGameMode() == GameMode.Tutorial ? GameConfigStorage.ConfigModel.BattleIO : GetDamageCurve();

    private GameConfigModel.PowerUpModeModel? GetDamageCurve() =>
        GameConfigStorage.ConfigModel.GetPowerUpMode(_gameWorld.GetGameMode());
}
