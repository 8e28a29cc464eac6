using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Entities;

/// <summary>A kind of object that the game defines: a control point, an item that changes who takes it.</summary>
public interface IEntity
{
    short EntityId { get; set; }

    int EntityConfigId { get; set; }
}

/// <summary>What an entity does in its world.</summary>
public interface IEntityControl
{
    void Init(GameWorld gameWorld, IEntity entity);

    void Update(float dt);
}

/// <summary>Tells the clients about an entity.</summary>
public interface IEntityReporter
{
    IEntity Entity { get; }

    void Init(IEntity entity);

    /// <summary>What changed since the last call, if anything did; everything on a full synchronisation.</summary>
    EntityParam? GenerateInfo(bool isFullSync);
}

/// <summary>Brings the client's copy of an entity up to date.</summary>
public interface IEntitySynchronizer
{
    void Init(IEntity entity);

    void UpdateInfo(EntityParam entityParam, long timestamp);
}

/// <summary>Shows an entity in the client's scene.</summary>
public interface IEntityBehaviour
{
    IEntity Entity { get; set; }
}
