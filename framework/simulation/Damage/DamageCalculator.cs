using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Damage;

public static class DamageCalculator
{
    /// <summary>What the configuration of the ammunition says, before anybody's multipliers.</summary>
    public static int CalculateDamage(Character victim, Character? attacker, Ammo? ammo) => ammo?.AmmoConfig.Damage ?? 0;
}
