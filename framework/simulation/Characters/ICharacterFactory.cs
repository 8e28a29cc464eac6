namespace Vek.Simulation.Characters;

/// <summary>Creates characters from configs. The game provides its own implementation.</summary>
public interface ICharacterFactory
{
    Character Create(CharacterConfig config);
}

public sealed class DefaultCharacterFactory : ICharacterFactory
{
    public Character Create(CharacterConfig config) => new(config);
}
