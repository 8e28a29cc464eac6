namespace Vek.Simulation.Characters;

/// <summary>The world's view of abilities, implemented by the game's ability system. Without one, characters have no abilities.</summary>
public interface IAbilityPower
{
    /// <summary>Checks whether the character has a fully charged ability.</summary>
    bool IsMax(Character character);

    void ChargeAbility(Character character);
}
