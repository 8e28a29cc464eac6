using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.UI;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.Drawing;

/// <summary>Draws debug lines and labels over the scene, in world coordinates.</summary>
public static class DebugDraw
{
    private const float LabelSize = 18f;
    private const float LineWidth = 2f;

    private static readonly List<Mark> Marks = [];
    private static readonly TextLayout LabelLayout = new();

    /// <summary>While false, all drawing calls do nothing.</summary>
    public static bool IsEnabled { get; set; }

    /// <param name="seconds">How long the line stays visible; 0 is one frame.</param>
    public static void Line(Vector3 from, Vector3 to, Color color, float seconds = 0f) =>
        Add(new Mark(from, to, null, color, EndOf(seconds)));

    public static void Arrow(Vector3 from, Vector3 to, Color color, float seconds = 0f)
    {
        var delta = to - from;
        var side = new Vector3(delta.z, 0f, -delta.x) * 0.12f;
        Line(from, to, color, seconds);
        Line(to, to - delta * 0.22f + side, color, seconds);
        Line(to, to - delta * 0.22f - side, color, seconds);
    }

    public static void Circle(Vector3 center, float radius, Color color, float seconds = 0f)
    {
        const int corners = 24;
        for (var i = 0; i < corners; i++)
            Line(OnCircle(i), OnCircle(i + 1), color, seconds);

        Vector3 OnCircle(int corner)
        {
            var (sin, cos) = MathF.SinCos(corner * MathF.Tau / corners);
            return center + new Vector3(sin, 0f, cos) * radius;
        }
    }

    /// <summary>A closed line through the points.</summary>
    public static void Polygon(ReadOnlySpan<Vector3> corners, Color color, float seconds = 0f)
    {
        for (var i = 0; i < corners.Length; i++)
            Line(corners[i], corners[(i + 1) % corners.Length], color, seconds);
    }

    public static void Label(Vector3 at, string text, Color color, float seconds = 0f) =>
        Add(new Mark(at, at, text, color, EndOf(seconds)));

    /// <summary>Paints the marks in screen pixels, over the scene and below all canvases.</summary>
    internal static void Paint(Painter painter)
    {
        if (Marks.Count == 0 || Camera.Main is not { } camera)
            return;

        painter.BeginScreen();
        var style = new TextStyle(Font.Medium, LabelSize, LineSpacing: 1f, HasTags: false, IsUpperCase: false, Sprites: []);
        foreach (var mark in Marks)
        {
            var (start, end) = (camera.WorldToScreen(mark.From), camera.WorldToScreen(mark.To));
            if (start.z <= 0f || end.z <= 0f)
                continue;

            var (from, to) = (new Vector2(start.x, start.y), new Vector2(end.x, end.y));
            if (mark.Text == null)
            {
                var side = (to - from).Normalized.PerpendicularCounterClockwise() * (LineWidth * 0.5f);
                painter.Fill(from + side, to + side, to - side, from - side, mark.Color);
                continue;
            }

            LabelLayout.Arrange(mark.Text, style, float.PositiveInfinity);
            painter.Glyphs(LabelLayout, style, from, mark.Color, scale: 1f, rim: 0f);
        }
    }

    internal static void RemoveExpired() => Marks.RemoveAll(static mark => mark.End <= FrameTime.Elapsed);

    internal static void Reset() => Marks.Clear();

    private static double EndOf(float seconds) => FrameTime.Elapsed + seconds;

    private static void Add(in Mark mark)
    {
        if (IsEnabled)
            Marks.Add(mark);
    }

    private readonly record struct Mark(Vector3 From, Vector3 To, string? Text, Color Color, double End);
}
