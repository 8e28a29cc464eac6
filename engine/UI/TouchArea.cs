using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>An invisible graphic that catches pointers, to enlarge a control or make an area draggable.</summary>
public sealed class TouchArea : Graphic
{
    internal override void Paint(Painter painter)
    {
    }
}
