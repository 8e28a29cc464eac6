/*
 * Adds the tutorial's own effects to the points handling of PowerUpScore. A collected item is
 * offered to the inherited handler, which takes points, and to the one here, which takes health
 * and boosters. Destroyed characters are watched as well, since one of them leaves the booster.
 */
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.Tutorial;

/// <summary>The tutorial's pickups, whose booster makes the ability endless, and the enemy that leaves that booster behind.</summary>
public sealed class TutorialScore(RoomContext room) : PowerUpScore(room)
{
    private readonly ChestSpawner _chestSpawner = new(room);
    private readonly GameConfigModel.TutorialModel _config = GameConfigStorage.ConfigModel.Tutorial;

    [CollectableCollectedHandler]
    public void OnCollectableCollected(CollectableItem item)
    {
        if (World.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        if (item.IsHealth)
        {
            World.HealthSystem.HealBy(collector, PlayConfigStorage.PlayConfig.Mode.HealthRestoreFactor);
        }
        else if (item.IsBooster)
        {
            var abilities = World.RequireSystem<AbilitySystem>();
            abilities.ChargeAbility(collector);
            abilities.SetAbilityInfinite(collector);
        }
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // Spawned enemies keep the id from the script's request, so the drop happens only if that
        // id equals the configured one. The booster goes from the wreck to a configured position,
        // not to a random one near it.
        if (character.CharacterId == _config.BoosterDropVehicleId)
            _chestSpawner.DropPowerUp(character.Position, _config.BoosterDropPosition, CollectableType.Booster);

        // Sent for each destroyed character, not just the one with the booster.
        BroadcastScore();
    }
}
