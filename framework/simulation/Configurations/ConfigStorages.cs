/*
 * Binds the shared config storage to four config types, each keyed by an int ID; loading, lookup
 * and JSON handling come from BaseConfigStorage.
 */
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Vek.Simulation.Configurations;

public sealed class CharacterConfigStorage : BaseConfigStorage<int, CharacterConfig>;

public sealed class AmmoConfigStorage : BaseConfigStorage<int, AmmoConfig>;

public sealed class CollectableConfigStorage : BaseConfigStorage<int, CollectableConfig>;

public sealed class EntityConfigStorage : BaseConfigStorage<int, BaseEntityConfig>;
