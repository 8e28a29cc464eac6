using Vek.Simulation.Characters;
using Vek.Simulation.Damage;

namespace Grimtread.Model.Battle.Characters;

public static class HealthExtensions
{
    /// <summary>Changes a character's maximum health and keeps its health percentage. A living character keeps at least 1.</summary>
    public static void ChangeMaxHealth(this HealthSystem healthSystem, Character character, float multiplier, int adder)
    {
        var share = character.Health / (float)character.MaxHealth;
        character.HealthMultiplier = multiplier;
        character.HealthAdder = adder;
        if (character.Health > 0)
            healthSystem.SetHealth(character, Math.Max((int)(share * character.MaxHealth), 1));
    }
}
