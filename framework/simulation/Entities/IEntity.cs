using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Entities;

/// <summary>A game-defined simulated object, such as a control point or a power-up.</summary>
public interface IEntity
{
    short EntityId { get; set; }

    int EntityConfigId { get; set; }
}

/// <summary>Simulates an entity on the server.</summary>
public interface IEntityControl
{
    void Init(GameWorld gameWorld, IEntity entity);

    void Update(float dt);
}

/// <summary>Builds an entity's updates for the clients.</summary>
public interface IEntityReporter
{
    IEntity Entity { get; }

    void Init(IEntity entity);

    /// <summary>Returns the changes since the last call, or null if there are none. A full sync includes everything.</summary>
    EntityParam? GenerateInfo(bool isFullSync);
}

/// <summary>Applies server updates to a client's copy of an entity.</summary>
public interface IEntitySynchronizer
{
    void Init(IEntity entity);

    void UpdateInfo(EntityParam entityParam, long timestamp);
}

/// <summary>The view of an entity.</summary>
public interface IEntityBehaviour
{
    IEntity Entity { get; set; }
}
