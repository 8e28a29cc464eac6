using Vek.Engine.Input;

namespace Vek.Toolkit.Device;

public static class TouchCounter
{
    /// <summary>The fingers that are on the screen; one that was just lifted doesn't count.</summary>
    public static int Count => Touches.Count;
}
