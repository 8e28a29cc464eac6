using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.KillRate;

public static class KillerExtensions
{
    /// <summary>The owner who gets the credit for the death. None when it was the battle's doing, or the victim's own.</summary>
    public static byte? GetKiller(this Character victim, GameWorld gameWorld) =>
        victim.DamagerOwnerId != victim.OwnerId && gameWorld.OwnerSystem.GetOwner(victim.DamagerOwnerId) is { } killer
            ? killer.OwnerId
            : null;
}
