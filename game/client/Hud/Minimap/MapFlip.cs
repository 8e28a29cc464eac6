using Grimtread.Client.Battle.Cameras;
using Grimtread.Model.Battle.ControlPoints;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>The second team sees the map rotated by 180 degrees, so that its own half is at the bottom as well.</summary>
internal static class MapFlip
{
    public static bool IsFlipped => CameraBehaviour.IsFlipNeeded();

    /// <summary>Returns the id of the sector that is shown at the given sector's position, which differs on a flipped map.</summary>
    public static int SectorAt(int place) => IsFlipped ? ControlPointFlipper.Flip(place) : place;
}
