using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>What one shot does in its world.</summary>
public abstract class AmmoControl(GameWorld world, Ammo ammo)
{
    public Ammo Ammo { get; } = ammo;

    protected GameWorld World { get; } = world;

    public abstract void Update(float dt);
}
