using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.Entities;

/// <summary>Creates the views of the game's entities in a client's scene.</summary>
public interface IBattleViewFactory
{
    IEntityBehaviour SpawnControlPoint();

    IEntityBehaviour SpawnDeathArea();

    /// <summary>Creates the view of a game modifier's item.</summary>
    IEntityBehaviour SpawnGameModifier(GameModifier gameModifier);
}
