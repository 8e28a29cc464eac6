namespace Vek.Simulation.Unplaced;

/// <summary>Global access to the debug drawer. Draws nothing until one is registered.</summary>
public static class DebugDrawer
{
    public static IDebugDrawer Instance { get; private set; } = new BlankDebugDrawer();

    /// <summary>Sets the drawer. Pass null to disable drawing.</summary>
    public static void Register(IDebugDrawer? instance) => Instance = instance ?? new BlankDebugDrawer();
}
