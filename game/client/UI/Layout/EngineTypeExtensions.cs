using Vek.Core.Geometry;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Layout;

public static class EngineTypeExtensions
{
    /// <summary>The corners in pixels: bottom left, top left, top right, bottom right.</summary>
    public static Vector3[] GetWorldVertexes(this RectTransform rect)
    {
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        return corners;
    }

    public static Vector2 GetWorldCenter(this RectTransform rect) => rect.WorldCenter;

    /// <summary>Moves the rectangle's pivot onto the centre of the target.</summary>
    public static void AlighnWithCenterOf(this RectTransform rect, RectTransform target)
    {
        var centre = target.WorldCenter;
        rect.Position = new Vector3(centre.x, centre.y, 0f);
        rect.LocalPosition = rect.LocalPosition with { z = 0f };
    }
}
