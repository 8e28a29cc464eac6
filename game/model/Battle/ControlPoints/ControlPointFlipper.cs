namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>For players who see the map from the other side.</summary>
public static class ControlPointFlipper
{
    /// <summary>The id that the point at the same place of the picture has for the others. The point in the middle keeps its own.</summary>
    public static int Flip(int id) => id is >= 1 and <= 4 ? 5 - id : id;
}
