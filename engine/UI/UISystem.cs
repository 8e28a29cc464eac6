/*
 * Hooks the UI into the host's frame phases through Join, and Leave resets the input and pointer
 * state and releases the renderer, which exists only from the first draw on.
 */
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Pointers;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Registers input, layout and rendering of the UI in the frame.</summary>
internal static class UISystem
{
    private static UIRenderer? _renderer;

    public static void Join(EngineHost host)
    {
        host.AddSystem(FramePhase.Input, InputFrame.Begin, -100);
        host.AddSystem(FramePhase.Input, Canvas.FitScreens, -50);
        host.AddSystem(FramePhase.Input, PointerRouter.Run);
        host.AddSystem(FramePhase.Layout, LayoutQueue.Run);
        host.AddSystem(FramePhase.Draw, Draw, 100);
    }

    public static void Leave()
    {
        InputFrame.Reset();
        PointerRouter.Reset();
        _renderer?.Dispose();
        // Cleared so that a draw after another Join creates a new renderer instead of using the
        // disposed one.
        _renderer = null;
    }

    private static void Draw() => (_renderer ??= new UIRenderer()).Draw();
}
