using Vek.Engine.Input;

namespace Vek.Toolkit.Device;

public static class TouchCounter
{
    /// <summary>The number of active touches, excluding those that just ended.</summary>
    public static int Count => Touches.Count;
}
