/*
 * Searches the character views held by CharacterManager anew on each call, so a result is true
 * only for the moment of the call.
 */
using Grimtread.Client.Vehicles;
using Vek.Simulation.Client;

namespace Grimtread.Client.Hud;

/// <summary>Queries over the vehicle views of the running battle.</summary>
internal static class BattleVehicles
{
    /// <summary>Returns the hero's living vehicle, or null.</summary>
    public static VehicleBehaviour? FindHero()
    {
        foreach (var view in CharacterManager.Instance.Storage.CharacterBehaviours)
        {
            if (view is VehicleBehaviour { IsAlive: true, IsHeroOwner: true } hero)
                return hero;
        }

        return null;
    }

    /// <summary>
    /// Dead vehicles and views of other kinds are skipped first, so the predicate is asked only
    /// about living vehicles.
    /// </summary>
    public static int CountAlive(Predicate<VehicleBehaviour> matches)
    {
        var count = 0;
        foreach (var view in CharacterManager.Instance.Storage.CharacterBehaviours)
        {
            if (view is VehicleBehaviour { IsAlive: true } vehicle && matches(vehicle))
                count++;
        }

        return count;
    }
}
