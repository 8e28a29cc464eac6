namespace Vek.Simulation.Characters;

/// <summary>What the world asks about abilities. The game's ability system offers it; without one, characters have none.</summary>
public interface IAbilityPower
{
    /// <summary>The character has an ability and it is fully charged.</summary>
    bool IsMax(Character character);

    void ChargeAbility(Character character);
}
