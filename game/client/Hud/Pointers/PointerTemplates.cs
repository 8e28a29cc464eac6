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
        ObjectTemplates.Register<PointerVehicleWidget>(VehiclePointer);
    }

    /// <summary>Adds the pointer that leads back to the safe circle of battle royal.</summary>
    public static void AddSafeAreaPointer(RectTransform parent)
    {
        var root = UIKit.Group(parent, "safe area pointer");
        var (container, pivot, arrow, icon) = AddParts(root, "shield");
        root.Object.Add(new PointerSafeAreaWidget { Icon = icon, Arrow = arrow, Container = container, ArrowPivot = pivot });
    }

    private static SceneObject VehiclePointer()
    {
        var root = HudParts.Element(nameof(PointerVehicleWidget), 0f, 0f);
        var (container, pivot, arrow, icon) = AddParts(root, "star");
        return root.Object.Add(new PointerVehicleWidget { Icon = icon, Arrow = arrow, Container = container, ArrowPivot = pivot }).Object;
    }

    private static (RectTransform Container, RectTransform Pivot, Image Arrow, Image Icon) AddParts(RectTransform root, string iconArt)
    {
        var container = UIFactory.Box(root, "container").At(0f, 0f, 150f, 150f).Hidden();
        var pivot = UIKit.Group(container, "pivot");
        var arrow = HudParts.Art(pivot, "hud-pointer").At(0f, 52f, 44f, 38f);
        arrow.Transform.LocalEulerAngles = new Vector3(0f, 0f, 180f);
        HudParts.Art(container, "disc").At(0f, 0f, 68f, 68f);
        var icon = HudParts.Art(container, iconArt).At(0f, 0f, 42f, 42f);
        return (container, pivot, arrow, icon);
    }
}
