using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>
/// A uniform grid of sectors over a rectangle of the battle plane. The last column and row may extend past it. Outside points map to the
/// nearest sector unless noted otherwise.
/// </summary>
public class Area<T>
    where T : Sector, new()
{
    // This order breaks ties in the pathfinder.
    private static readonly (int X, int Y)[] NeighborOffsets = [(0, 1), (-1, 1), (-1, -1), (-1, 0), (0, -1), (1, 0), (1, 1), (1, -1)];

    private T[] _sectors = [];

    /// <summary>Visits a sector. Returns true to stop the traversal.</summary>
    public delegate bool SectorHandler(T sector);

    /// <summary>All sectors, column by column, with rows in ascending order.</summary>
    public ReadOnlySpan<T> Sectors => _sectors;

    public Vector2 AreaSize { get; private set; }

    public Vector2 SectorSize { get; private set; }

    public Vector2 AreaMin { get; private set; }

    public Vector2 AreaMax { get; private set; }

    public short MaxIndexX { get; private set; }

    public short MaxIndexY { get; private set; }

    /// <summary>Rebuilds the grid.</summary>
    public void Init(Rect areaRect, Vector2 sectorSize)
    {
        var columns = MathF.Ceiling(areaRect.width / sectorSize.x);
        var rows = MathF.Ceiling(areaRect.height / sectorSize.y);
        if (!(columns >= 1 && rows >= 1 && columns * rows <= short.MaxValue))
            throw new ArgumentException($"an area has 1 to {short.MaxValue} sectors, not {columns} x {rows}", nameof(sectorSize));

        AreaMin = areaRect.min;
        AreaMax = areaRect.max;
        AreaSize = areaRect.size;
        SectorSize = sectorSize;
        MaxIndexX = (short)(columns - 1);
        MaxIndexY = (short)(rows - 1);
        _sectors = new T[(int)(columns * rows)];
        for (short x = 0; x <= MaxIndexX; x++)
        {
            for (short y = 0; y <= MaxIndexY; y++)
            {
                var min = AreaMin + new Vector2(sectorSize.x * x, sectorSize.y * y);
                var id = GetSectorId(x, y);
                _sectors[id] = new T();
                _sectors[id].Init(id, x, y, min.x, min.x + sectorSize.x, min.y, min.y + sectorSize.y);
            }
        }
    }

    public short GetSectorId(int sectorIndexX, int sectorIndexY) => (short)(sectorIndexY + sectorIndexX * (MaxIndexY + 1));

    public short GetSectorId(Vector2 position)
    {
        CalculateSectorIndexes(position, out var indexX, out var indexY);
        return GetSectorId(indexX, indexY);
    }

    /// <summary>Returns the sector at a column and row, or null if they are out of range.</summary>
    public T? GetSector(int indexX, int indexY) =>
        indexX >= 0 && indexX <= MaxIndexX && indexY >= 0 && indexY <= MaxIndexY ? _sectors[GetSectorId(indexX, indexY)] : null;

    public T GetSector(short sectorId) => _sectors[sectorId];

    public T GetSector(Vector2 pos) => _sectors[GetSectorId(pos)];

    /// <summary>Returns the sectors that a rectangle touches, in grid order.</summary>
    public List<T> GetSectors(Rect rect)
    {
        var sectors = new List<T>();
        GetSectors(rect, sectors);
        return sectors;
    }

    /// <summary>Clears a reusable list and fills it with the sectors that a rectangle touches.</summary>
    public void GetSectors(Rect rect, List<T> sectors)
    {
        sectors.Clear();
        CalculateSectorIndexes(rect.min, out var minX, out var minY);
        CalculateSectorIndexes(rect.max, out var maxX, out var maxY);
        for (var x = minX; x <= maxX; x++)
        {
            for (var y = minY; y <= maxY; y++)
                sectors.Add(_sectors[GetSectorId(x, y)]);
        }
    }

    public void CalculateSectorIndexes(Vector2 pos, out short indexX, out short indexY)
    {
        indexX = (short)Math.Clamp(MathF.Ceiling((pos.x - AreaMin.x) / SectorSize.x) - 1, 0, MaxIndexX);
        indexY = (short)Math.Clamp(MathF.Ceiling((pos.y - AreaMin.y) / SectorSize.y) - 1, 0, MaxIndexY);
    }

    /// <summary>Checks whether a point is inside the area, excluding its border.</summary>
    public bool IsInside(Vector2 point) => AreaMin.x < point.x && point.x < AreaMax.x && AreaMin.y < point.y && point.y < AreaMax.y;

    /// <summary>
    /// Visits the sectors along a segment, skipping points outside the area. It samples on both sides of each grid line on the major axis,
    /// so a sector whose corner is only clipped may be missed.
    /// </summary>
    /// <returns>True if the handler stopped the traversal.</returns>
    public bool ForEachSector(Vector2 startPoint, Vector2 endPoint, SectorHandler sectorHandler)
    {
        const float BesideLine = 0.2f;

        T? last = null;
        if (Visit(startPoint, sectorHandler, ref last))
            return true;

        CalculateSectorIndexes(startPoint, out var startX, out var startY);
        CalculateSectorIndexes(endPoint, out var endX, out var endY);
        var (dx, dy) = (endX - startX, endY - startY);
        if (dx == 0 && dy == 0)
            return false;

        var delta = endPoint - startPoint;
        var first = _sectors[GetSectorId(startX, startY)];
        if (Math.Abs(dy) < Math.Abs(dx))
        {
            var step = SectorSize.x * Math.Sign(dx);
            var line = dx > 0 ? first.MaxX : first.MinX;
            for (var left = Math.Abs(dx); left > 0; left--, line += step)
            {
                var y = startPoint.y + delta.y * ((line - startPoint.x) / delta.x);
                if (Visit(new Vector2(line - BesideLine * step, y), sectorHandler, ref last) ||
                    Visit(new Vector2(line + BesideLine * step, y), sectorHandler, ref last))
                    return true;
            }
        }
        else
        {
            var step = SectorSize.y * Math.Sign(dy);
            var line = dy > 0 ? first.MaxY : first.MinY;
            for (var left = Math.Abs(dy); left > 0; left--, line += step)
            {
                var x = startPoint.x + delta.x * ((line - startPoint.y) / delta.y);
                if (Visit(new Vector2(x, line - BesideLine * step), sectorHandler, ref last) ||
                    Visit(new Vector2(x, line + BesideLine * step), sectorHandler, ref last))
                    return true;
            }
        }

        return Visit(endPoint, sectorHandler, ref last);
    }

    /// <summary>Returns a sector's neighbors, up to eight.</summary>
    public Neighbors GetNeighbors(T sector) => new(this, sector);

    private bool Visit(Vector2 point, SectorHandler sectorHandler, ref T? last)
    {
        if (!IsInside(point))
            return false;

        var sector = GetSector(point);
        if (sector == last)
            return false;

        last = sector;
        return sectorHandler(sector);
    }

    /// <summary>Allocation-free enumerator of a sector's neighbors.</summary>
    public struct Neighbors
    {
        private readonly Area<T> _area;
        private readonly T _center;
        private int _next;

        internal Neighbors(Area<T> area, T center)
        {
            _area = area;
            _center = center;
            Current = center;
        }

        public T Current { get; private set; }

        public readonly Neighbors GetEnumerator() => this;

        public bool MoveNext()
        {
            while (_next < NeighborOffsets.Length)
            {
                var (x, y) = NeighborOffsets[_next++];
                if (_area.GetSector(_center.IndexX + x, _center.IndexY + y) is not { } neighbor)
                    continue;

                Current = neighbor;
                return true;
            }

            return false;
        }
    }
}
