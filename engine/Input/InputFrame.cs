using Vek.Engine.Hosting;

namespace Vek.Engine.Input;

/// <summary>Reads all input at the start of a frame.</summary>
internal static class InputFrame
{
    public static void Begin()
    {
        if (EngineHost.Current is WindowedHost)
            WindowInput.Read();

        Mouse.BeginFrame();
        Touches.BeginFrame();
        Keyboard.BeginFrame();
        LastInput.BeginFrame();
    }

    public static void Reset()
    {
        Mouse.Reset();
        Touches.Reset();
        Keyboard.Reset();
        LastInput.Reset();
    }
}
