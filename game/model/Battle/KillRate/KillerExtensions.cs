using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.KillRate;

public static class KillerExtensions
{
    /// <summary>
    /// Returns the owner id that is credited with the kill, or null for a death by the environment or by the victim's own damage.
    /// </summary>
    public static byte? GetKiller(this Character victim, GameWorld gameWorld) =>
        victim.DamagerOwnerId != victim.OwnerId && gameWorld.OwnerSystem.GetOwner(victim.DamagerOwnerId) is { } killer
            ? killer.OwnerId
            : null;
}
