using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.World;

/// <summary>Computes the direction in which to push a shape out of another.</summary>
public static class ShapeRollback
{
    /// <summary>Returns the contact normal of the static shape, or the center-to-center direction if either shape is a circle.</summary>
    public static Vector2 GetRollbackDirection(IShape dynamicShape, IShape staticShape)
    {
        switch (dynamicShape.ShapeType, staticShape.ShapeType)
        {
            case (ShapeType.Circle, ShapeType.Circle or ShapeType.Rectangle or ShapeType.Line):
            case (ShapeType.Rectangle, ShapeType.Circle):
                return (dynamicShape.Position - staticShape.Position).Normalized;

            case (ShapeType.Rectangle, ShapeType.Rectangle):
                return GetContactNormal((Rectangle)dynamicShape, staticShape, ((Rectangle)staticShape).Polygon);

            case (ShapeType.Rectangle, ShapeType.Polygon):
                return GetContactNormal((Rectangle)dynamicShape, staticShape, ((Polygon)staticShape).Vertices);

            case ( >= ShapeType.Line and <= ShapeType.Polygon, >= ShapeType.Line and <= ShapeType.Polygon):
                throw new NotImplementedException($"{dynamicShape.ShapeType} out of {staticShape.ShapeType}");

            default:
                throw new ArgumentOutOfRangeException(
                    nameof(dynamicShape), $"{dynamicShape.ShapeType}, {staticShape.ShapeType}", "two known shape types are expected");
        }
    }

    /// <summary>Averages the face normals at the first two points where the static shape's edges intersect the rectangle.</summary>
    private static Vector2 GetContactNormal(Rectangle dynamicRect, IShape staticShape, Vector2[] staticCorners)
    {
        var normals = Vector2.Zero;
        var contacts = 0;
        for (var i = 0; i < staticCorners.Length; i++)
        {
            var edgeEnd = staticCorners[(i + 1) % staticCorners.Length];
            if (!Geometry2d.GetIntersectionWithLine(dynamicRect.Polygon, staticCorners[i], edgeEnd, out var contact))
                continue;

            if (contacts == 2)
            {
                Log.Info("To much points");
                continue;
            }

            normals += GetFaceNormal(staticShape as Rectangle ?? throw new NotImplementedException("the faces of a polygon"), contact);
            contacts++;
        }

        if (contacts > 0)
            return normals / contacts;

        Log.Error("Error in CalculateRollbackDirection!");
        return Vector2.Up;
    }

    private static Vector2 GetFaceNormal(Rectangle rectangle, Vector2 forPoint)
    {
        // Slightly less than half the width, so that points near a corner count as the side face.
        const float FrontPart = 0.49f;

        var up = rectangle.Direction;
        var right = up.PerpendicularClockwise();
        var fromCenter = forPoint - rectangle.Position;
        var aside = Vector2.Dot(fromCenter, right);
        if (MathF.Abs(aside) < FrontPart * rectangle.Size.x)
            return Vector2.Dot(fromCenter, up) > 0 ? up : -up;

        return aside > 0 ? right : -right;
    }
}
