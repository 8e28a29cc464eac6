namespace Vek.Simulation.Debugging;

/// <summary>Where any code of the simulation finds the drawer. Without a registered one its drawings go nowhere.</summary>
public static class DebugDrawer
{
    public static IDebugDrawer Instance { get; private set; } = new BlankDebugDrawer();

    /// <summary>None goes back to drawing nothing.</summary>
    public static void Register(IDebugDrawer? instance) => Instance = instance ?? new BlankDebugDrawer();
}
