using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Shows nothing and catches pointers: the area around a control, or a field to drag on.</summary>
public sealed class TouchArea : Graphic
{
    internal override void Paint(Painter painter)
    {
    }
}
