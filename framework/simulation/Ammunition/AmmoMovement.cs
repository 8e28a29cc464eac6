using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

public static class AmmoMovement
{
    /// <summary>Shots fly through their own team, the shooter included, and through obstacles that only stop vehicles.</summary>
    public static bool CanPassThrough(Fixture fixture, byte ammoTeamIndex) => fixture.Owner switch
    {
        Character character => character.TeamIndex == ammoTeamIndex,
        Obstacle obstacle => obstacle.Config.IgnoreShooting,
        _ => false,
    };
}
