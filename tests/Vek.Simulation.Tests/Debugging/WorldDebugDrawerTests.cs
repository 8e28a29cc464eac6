/*
 * Checks that a registered drawer is given the world that already exists, then each newer one as
 * it is created, and loses it on Unregister, which also clears the static registration this test
 * made.
 */
using Vek.Simulation.Debugging;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Debugging;

public sealed class WorldDebugDrawerTests
{
    [Fact]
    public void The_debug_drawer_shows_the_newest_world()
    {
        var first = new GameWorld();
        var screen = new Screen();

        WorldDebugDrawer.Register(screen);
        Assert.Same(first, screen.GameWorld);

        var second = new GameWorld();
        Assert.Same(second, screen.GameWorld);

        WorldDebugDrawer.Unregister();
        Assert.Null(screen.GameWorld);
    }

    private sealed class Screen : IWorldDebugDrawer
    {
        public GameWorld? GameWorld { get; set; }
    }
}
