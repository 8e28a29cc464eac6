using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Unplaced;

public static class DamageCalculator
{
    /// <summary>Returns the ammo config's base damage, without modifiers.</summary>
    public static int CalculateDamage(Character victim, Character? attacker, Ammo? ammo) => ammo?.AmmoConfig.Damage ?? 0;
}
