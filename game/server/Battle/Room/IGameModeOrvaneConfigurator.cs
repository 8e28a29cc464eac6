using Grimtread.Model.Battle;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Room;

/// <summary>Adds a game mode's own world configurations. Called once while the room loads, in the order of the members.</summary>
public interface IGameModeOrvaneConfigurator
{
    void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers);

    void ConfigurateAmmo(List<AmmoConfig> configs);

    void ConfigurateCollectables(List<CollectableConfig> configs);

    void ConfigurateEntities(List<BaseEntityConfig> configs);
}
