namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>Maps control point ids for players who see the map from the other side.</summary>
public static class ControlPointFlipper
{
    /// <summary>Returns the id of the opposite point. The point in the middle keeps its id.</summary>
    public static int Flip(int id) => id is >= 1 and <= 4 ? 5 - id : id;
}
