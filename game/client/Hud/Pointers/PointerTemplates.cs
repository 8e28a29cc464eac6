using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Pointers;

internal static class PointerTemplates
{
    public static void Register()
    {
        ObjectTemplates.Register<PointerTargetWidget>(() => UIKit.Layer(nameof(PointerTargetWidget)).AsWindow(new PointerTargetWidget()));
        ObjectTemplates.Register<PointerVehicleWidget>(Pointer);
    }

    private static SceneObject Pointer()
    {
        var root = HudParts.Element(nameof(PointerVehicleWidget), 0f, 0f);
        var container = UIFactory.Box(root, "container").At(0f, 0f, 150f, 150f).Hidden();
        var pivot = UIKit.Group(container, "pivot");
        var arrow = HudParts.Art(pivot, "hud-pointer").At(0f, 52f, 44f, 38f);
        arrow.Transform.LocalEulerAngles = new Vector3(0f, 0f, 180f);
        HudParts.Art(container, "disc").At(0f, 0f, 68f, 68f);
        var icon = HudParts.Art(container, "star").At(0f, 0f, 42f, 42f);
        return root.Object.Add(new PointerVehicleWidget { Icon = icon, Arrow = arrow, Container = container, ArrowPivot = pivot }).Object;
    }
}
