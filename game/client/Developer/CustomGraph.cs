/*
 * Draws the last 150 periods of a measured quantity. Between two calls of Apply the owner feeds
 * samples, either through AddValue, which sums them, or through SetValue, which averages them.
 * Apply turns them into one point, drops the oldest point, clears the sums and redraws the lines
 * if the graph is visible.
 */
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Diagnostics;

namespace Grimtread.Client.Developer;

/// <summary>A scrolling line graph with one point for each period, scaled so that the largest point in view has the full height.</summary>
public sealed class CustomGraph : Component, IDebugGraph
{
    private const int Resolution = 150;

    /// <summary>The value that replaces 0, so that the scale is never a division by zero.</summary>
    private const float Placeholder = 0.0001f;

    private static readonly Color GoodColor = new(0f, 1f, 0f);
    private static readonly Color CautionColor = new(1f, 0.9216f, 0.0157f);
    private static readonly Color CriticalColor = new(1f, 0f, 0f);

    private readonly float[] _values = new float[Resolution];
    private long _average;
    private int _steps;
    private bool _setMode;

    /// <summary>The value above which the line turns red.</summary>
    public long CautionValue { get; init; }

    public required Polyline Line { get; init; }

    public required Polyline CautionLine { get; init; }

    /// <summary>The points in view, oldest first.</summary>
    public ReadOnlySpan<float> Values => _values;

    public static CustomGraph Create(Transform parent, string caption, long cautionValue)
    {
        var back = UIKit.Solid(parent, Theme.PanelDeep.WithAlpha(0.75f));
        UIKit.Label(back.Transform, caption).Aligned(Alignment.TopLeft).Filling(8f);
        return back.Object.Add(
            new CustomGraph { CautionValue = cautionValue, CautionLine = AddLine(CautionColor), Line = AddLine(GoodColor) });

        Polyline AddLine(Color color) =>
            UIKit.Group(back.Transform, "line").Filling(6f, 6f, 6f, 40f).Object.Add(new Polyline { Color = color, Thickness = 3f });
    }

    /// <summary>
    /// Switches the period to an average: samples of 100, 200 and 400 become 700 / 3 = 233, as the
    /// division is one of integers.
    /// </summary>
    public void SetValue(long value) => (_setMode, _average, _steps) = (true, _average + value, _steps + 1);

    /// <summary>
    /// Switches the period to a sum. Both methods share _average and the last call before Apply
    /// sets the mode, so one period should use only one of them.
    /// </summary>
    public void AddValue(long value) => (_setMode, _average) = (false, _average + value);

    public void Apply()
    {
        // The mode survives Apply, so an averaged period without samples has no steps and yields 0
        // instead of dividing by zero.
        var value = !_setMode ? _average : _steps > 0 ? _average / _steps : 0;
        Array.Copy(_values, 1, _values, 0, Resolution - 1);
        _values[^1] = value == 0 ? Placeholder : value;
        (_average, _steps) = (0, 0);
        // A hidden graph still records its points, so its history is complete when it is shown
        // again.
        if (Object.IsActiveInHierarchy)
            UpdateGraph();
    }

    /// <summary>
    /// The array starts with zeros. This first point is the Placeholder, which lifts the maximum
    /// above 0 before anything is drawn.
    /// </summary>
    protected override void OnCreated() => Apply();

    private void UpdateGraph()
    {
        var (area, highest) = (Line.Rect.Rect, _values.Max());
        // The newest point alone decides the colour of the whole line.
        Line.Color = _values[^1] > CautionValue ? CriticalColor : GoodColor;
        Line.Points.Clear();
        // Dividing by 149 instead of 150 puts the first point on the left edge and the last one on
        // the right edge.
        for (var i = 0; i < Resolution; i++)
            Line.Points.Add(At(i / (Resolution - 1f), _values[i]));

        CautionLine.Points.Clear();
        // A caution value above the highest point would lie outside the area, so its line is left
        // out until the graph reaches it.
        if (CautionValue <= highest)
            CautionLine.Points.AddRange(At(0f, CautionValue), At(1f, CautionValue));

        // With a highest value of 160, a value of 80 is drawn at half the height.
        Vector2 At(float share, float value) => new(area.x + share * area.width, area.y + value / highest * area.height);
    }
}
