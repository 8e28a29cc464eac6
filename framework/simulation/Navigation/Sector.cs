using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>A cell of an <see cref="Area{T}"/>. Derive from it to store per-cell data.</summary>
public class Sector
{
    /// <summary>The sector's index in the area's list.</summary>
    public short SectorId { get; private set; }

    /// <summary>The column, counted from the smallest x.</summary>
    public short IndexX { get; private set; }

    /// <summary>The row, counted from the smallest y.</summary>
    public short IndexY { get; private set; }

    public float MinX { get; private set; }

    public float MaxX { get; private set; }

    public float MinY { get; private set; }

    public float MaxY { get; private set; }

    public Vector2 Center => new((MinX + MaxX) * 0.5f, (MinY + MaxY) * 0.5f);

    public void Init(short id, short indexX, short indexY, float minX, float maxX, float minY, float maxY)
    {
        SectorId = id;
        IndexX = indexX;
        IndexY = indexY;
        MinX = minX;
        MaxX = maxX;
        MinY = minY;
        MaxY = maxY;
    }

    /// <summary>Checks whether a point is in this sector. A point on a boundary belongs to the lower sector.</summary>
    public bool IsObjectInside(Vector2 pos) => MinX < pos.x && pos.x <= MaxX && MinY < pos.y && pos.y <= MaxY;
}
