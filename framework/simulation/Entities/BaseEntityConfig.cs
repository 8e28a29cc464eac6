namespace Vek.Simulation.Entities;

public abstract class BaseEntityConfig
{
    /// <summary>The config's ID among the battle's entity configs.</summary>
    public abstract int EntityConfigId { get; set; }
}
