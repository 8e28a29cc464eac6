namespace Vek.Simulation.Entities;

public abstract class BaseEntityConfig
{
    /// <summary>The key among the battle's entity configurations.</summary>
    public abstract int EntityConfigId { get; set; }
}
