using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// Shows the scene behind the interface out of focus, so that a window in front of it can be read. The picture is only blurred while
/// one of these is on and not faded out.
/// </summary>
public sealed class BlurredBackdrop : Graphic
{
    /// <summary>Stands for the blurred picture among the textures of the quads.</summary>
    internal static readonly object Blurred = new();

    public BlurredBackdrop() => CatchesPointer = false;

    internal override void Paint(Painter painter) => painter.Backdrop(Blurred, Rect.Rect, Color);
}
