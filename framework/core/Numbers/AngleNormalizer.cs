namespace Vek.Core.Numbers;

/// <summary>Folds angles into the full turn that begins at the given angle, all in degrees.</summary>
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
        return raised < _maxValue ? raised : minValue; // a hair below the window rounds up to its end
    }

    /// <summary>The shorter turn between the two; for opposite angles the one that passes the start of the window.</summary>
    public float GetMinDelta(float fromAngle, float toAngle)
    {
        var from = Normalize(fromAngle);
        var to = Normalize(toAngle);
        var direct = to - from;
        var around = from < to ? direct - FullTurn : direct + FullTurn;
        return MathF.Abs(direct) < MathF.Abs(around) ? direct : around;
    }
}
