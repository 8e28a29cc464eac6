namespace Vek.Core.Unplaced;

/// <summary>Wraps angles into the 360-degree range that starts at <paramref name="minValue"/>.</summary>
public sealed class AngleNormalizer(float minValue)
{
    private const float FullTurn = 360f;

    private readonly float _maxValue = minValue + FullTurn;

    public float Normalize(float angle)
    {
        if (angle >= _maxValue)
            return angle - (MathF.Truncate((angle - _maxValue) / FullTurn) + 1) * FullTurn;

        if (angle >= minValue)
            return angle;

        var raised = angle + MathF.Ceiling((minValue - angle) / FullTurn) * FullTurn;
        return raised < _maxValue ? raised : minValue; // an angle just below the range can round up to its end
    }

    /// <summary>
    /// Returns the shortest signed rotation between two angles in degrees. For opposite angles, returns the one that crosses the start of
    /// the range.
    /// </summary>
    public float GetMinDelta(float fromAngle, float toAngle)
    {
        var from = Normalize(fromAngle);
        var to = Normalize(toAngle);
        var direct = to - from;
        var around = from < to ? direct - FullTurn : direct + FullTurn;
        return MathF.Abs(direct) < MathF.Abs(around) ? direct : around;
    }
}
