using Grimtread.Model.Battle.Abilities;
using Grimtread.Server.Battle.Room;
using Vek.Simulation.Collectables;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes;

/// <summary>The usual effects of supplies: a health item heals its collector, a booster charges the ability.</summary>
/// <param name="healthRestoreFactor">The fraction of the maximum health that a health item restores.</param>
public sealed class SupplyPickups(GameWorld world, float healthRestoreFactor)
{
    [CollectableCollectedHandler]
    public void OnCollectableCollected(CollectableItem item)
    {
        if (world.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        if (item.IsHealth)
            world.HealthSystem.HealBy(collector, healthRestoreFactor);
        else if (item.IsBooster)
            world.RequireSystem<AbilitySystem>().AddAbility(collector);
    }
}
