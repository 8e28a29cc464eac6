using Vek.Simulation.Ammunition;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Ammunition;

/// <summary>A shot that does nothing at all.</summary>
internal sealed class Still(GameWorld world, Ammo ammo) : AmmoControl(world, ammo)
{
    public override void Update(float dt)
    {
    }
}
