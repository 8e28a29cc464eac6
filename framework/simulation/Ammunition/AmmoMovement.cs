using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

public static class AmmoMovement
{
    /// <summary>
    /// Checks whether a shot passes through a fixture: a teammate, the shooter, or an obstacle that only blocks vehicles.
    /// </summary>
    public static bool CanPassThrough(Fixture fixture, byte ammoTeamIndex) => fixture.Owner switch
    {
        Character character => !DamageSystem.IsEnemy(ammoTeamIndex, character),
        Obstacle obstacle => obstacle.Config.IgnoreShooting,
        _ => false,
    };
}
