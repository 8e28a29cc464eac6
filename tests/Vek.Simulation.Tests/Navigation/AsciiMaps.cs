using Vek.Core.Geometry;
using Vek.Simulation.Navigation;

namespace Vek.Simulation.Tests.Navigation;

/// <summary>
/// Builds maps from ASCII art: rows from top to bottom separated by slashes, one character per one-unit sector. '#' is a wall, '.' the
/// best ground, and a digit poor ground that costs ten times as much to enter.
/// </summary>
internal static class AsciiMaps
{
    public static MapPassabilityConfig Draw(string map)
    {
        var rows = map.Split('/');
        var (width, height) = (rows[0].Length, rows.Length);
        return new MapPassabilityConfig
        {
            WorldBoundary = new Rect(0, 0, width, height),
            SectorSize = Vector2.One,
            Data = [.. Enumerable.Range(0, width * height).Select(id => Weigh(rows[height - 1 - id % height][id / height]))],
        };
    }

    /// <summary>Returns the ASCII map with a star in every sector of the path.</summary>
    public static string Mark(string map, IEnumerable<Sector> path)
    {
        var rows = map.Split('/').Select(row => row.ToCharArray()).ToArray();
        foreach (var sector in path)
            rows[rows.Length - 1 - sector.IndexY][sector.IndexX] = '*';

        return string.Join('/', rows.Select(row => new string(row)));
    }

    private static byte Weigh(char sign) => sign switch
    {
        '#' => 0,
        >= '0' and <= '9' => (byte)(255 - 10 * (sign - '0')),
        _ => 255,
    };
}
