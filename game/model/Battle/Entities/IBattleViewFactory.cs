using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.Entities;

/// <summary>Shows the game's own objects in the scene of a client.</summary>
public interface IBattleViewFactory
{
    IEntityBehaviour SpawnControlPoint();

    IEntityBehaviour SpawnDeathArea();

    /// <summary>An item of this modifier.</summary>
    IEntityBehaviour SpawnGameModifier(GameModifier gameModifier);
}
