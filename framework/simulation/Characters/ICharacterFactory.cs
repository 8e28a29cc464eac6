namespace Vek.Simulation.Characters;

/// <summary>Makes the character that a configuration asks for. The game installs its own.</summary>
public interface ICharacterFactory
{
    Character Create(CharacterConfig config);
}

public sealed class DefaultCharacterFactory : ICharacterFactory
{
    public Character Create(CharacterConfig config) => new(config);
}
