using Vek.Core.Geometry;

namespace Vek.Engine.UI.Rendering;

/// <summary>A 2D affine transform from a rectangle's local space to screen pixels. With a scale of 0 it has no inverse.</summary>
internal readonly record struct CanvasMatrix(Vector2 Right, Vector2 Up, Vector2 Origin)
{
    public static CanvasMatrix Of(RectTransform rect)
    {
        var position = rect.Position;
        var scale = rect.Scale;
        var turn = rect.Rotation;
        var right = new Vector2(1f - 2f * (turn.y * turn.y + turn.z * turn.z), 2f * (turn.x * turn.y + turn.w * turn.z));
        var up = new Vector2(2f * (turn.x * turn.y - turn.w * turn.z), 1f - 2f * (turn.x * turn.x + turn.z * turn.z));
        return new CanvasMatrix(right * scale.x, up * scale.y, new Vector2(position.x, position.y));
    }

    /// <summary>Whether the transform neither rotates nor mirrors, so that it can be snapped to pixels.</summary>
    public bool IsUpright => Right.y == 0f && Up.x == 0f && Right.x > 0f && Up.y > 0f;

    public Vector2 Apply(Vector2 point) => Origin + Right * point.x + Up * point.y;

    public Vector2 Undo(Vector2 pixel)
    {
        var area = Right.x * Up.y - Right.y * Up.x;
        if (area == 0f)
            return new Vector2(float.MaxValue, float.MaxValue); // shrunk to nothing: no pixel lies in it

        var delta = pixel - Origin;
        return new Vector2((delta.x * Up.y - delta.y * Up.x) / area, (delta.y * Right.x - delta.x * Right.y) / area);
    }
}
