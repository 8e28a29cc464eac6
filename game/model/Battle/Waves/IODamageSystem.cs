using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Play;
using Vek.Simulation.Ammunition;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Waves;

/// <summary>In the wave mode, replaces the damage of the bots' main guns with the values of the wave config.</summary>
public sealed class IODamageSystem : IGameWorldSystem
{
    private GameWorld _gameWorld = null!;
    private bool _active;
    private int _gameIndex;

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Activates the system for the rest of the battle.</summary>
    /// <param name="gameIndex">How many battles of this mode the players have played.</param>
    public void Activate(int gameIndex)
    {
        _gameIndex = gameIndex;
        _active = true;
    }

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo)
    {
        if (!_active || !ammo.AmmoConfig.IsRegular())
            return;

        if (_gameWorld.OwnerSystem.GetOwner(ammo.OwnerId)?.GetOpponent() is not { IsBot: true } enemy
            || _gameWorld.CharacterSystem.GetCharacterById(ammo.OwnerCharacterId) is not { } shooter)
        {
            return;
        }

        var factor = enemy.GameMode == GameMode.BattleIOTutorial ? 1 - PlayConfigStorage.PlayConfig.Bots.TutorialDamageModifier : 1;
        ammo.DamageMultiplier = 0;
        ammo.DamageAdder = (int)(factor * IOConfig.GetDamage(enemy.VehicleIdentifier, shooter.Level, _gameIndex));
    }
}
