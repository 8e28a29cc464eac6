namespace Vek.Simulation.Characters;

/// <summary>What the world asks about the abilities of characters. Offered by the game's ability system; without one there are none.</summary>
public interface IAbilityPower
{
    /// <summary>The character has an ability and it is fully charged.</summary>
    bool IsMax(Character character);

    void ChargeAbility(Character character);
}
