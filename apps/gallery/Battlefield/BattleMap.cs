using Vek.Core.Geometry;

namespace Grimtread.Gallery.Battlefield;

/// <summary>Something that stands in the way.</summary>
/// <param name="Sign">What it is, by its letter on the map.</param>
/// <param name="Size">Width and depth; a round one is as wide as deep.</param>
public readonly record struct Obstacle(char Sign, Vector2 Center, Vector2 Size, bool IsRound);

/// <summary>
/// The battlefield as a drawing: one letter for each square of two units, the near half only. The far half is the same, turned by half a
/// circle, so that neither side has an advantage.
/// </summary>
public static class BattleMap
{
    public const float Width = 60f;
    public const float Length = 100f;

    private const float Square = 2f;

    // # sandstone  = bricks  C container  S sandbags  R ruin  o O rocks  x crates  r barrels  t tyres  h hedgehog  f fence
    // T trees  P pines  b bush
    private const string NearHalf =
        """
        TTT..b....#......o......CC....
        TTTTb.....#........x..........
        TTT....r..####..........t...b.
        TT..o........#......b.....o...
        ....................S.........
        b....CC......x......SS.h..TTT.
        ..........h..........S...TTTT.
        ...x..............o......TTTTP
        .......==..R....r.........TTT.
        r......=..............==......
        .......=......##.......=..x...
        ..o....=...b...#..t....=.....b
        .......................=......
        ...f.....t..........o.........
        PP..x.....CC......#......r..o.
        PPP......................h....
        PPPPb..o.......b..#.......#...
        PP....h.....t.....####....#...
        .....b.................x..#.b.
        ..o.........SS....x...........
        .......r....S.......b....TT...
        ...==......S....o.......TTTT..
        .....=.......R......CC...TTT..
        .b...==..h.........t.........o
        ..............................
        """;

    private static readonly string[] Rows = NearHalf.Split('\n', StringSplitOptions.TrimEntries);

    /// <summary>Squares that hold trees.</summary>
    public static IEnumerable<(char Sign, Vector2 Center)> Trees() => Squares().Where(square => square.Sign is 'T' or 'P');

    /// <summary>Squares that hold things nobody bumps into.</summary>
    public static IEnumerable<(char Sign, Vector2 Center)> Decoration() => Squares().Where(square => square.Sign is 'b' or 'f');

    /// <summary>Neighbouring squares of the same wall are one obstacle.</summary>
    public static List<Obstacle> Obstacles()
    {
        var found = new List<Obstacle>();
        var taken = new bool[Rows.Length, Rows[0].Length];
        for (var row = 0; row < Rows.Length; row++)
        {
            for (var column = 0; column < Rows[row].Length; column++)
            {
                var sign = Rows[row][column];
                if (taken[row, column] || !"#=CSRoOxrth".Contains(sign))
                    continue;

                var (across, down) = (RunAcross(row, column, taken), RunDown(row, column, taken));
                var (columns, rows) = across >= down ? (across, 1) : (1, down);
                for (var i = 0; i < columns * rows; i++)
                    taken[row + (rows > 1 ? i : 0), column + (columns > 1 ? i : 0)] = true;

                var center = Center(row, column) + new Vector2(columns - 1, 1 - rows) * (Square * 0.5f);
                var obstacle = new Obstacle(sign, center, SizeOf(sign, columns, rows), "oOxrth".Contains(sign));
                found.Add(obstacle);
                found.Add(obstacle with { Center = -center });
            }
        }

        return found;
    }

    private static IEnumerable<(char Sign, Vector2 Center)> Squares()
    {
        for (var row = 0; row < Rows.Length; row++)
        {
            for (var column = 0; column < Rows[row].Length; column++)
            {
                yield return (Rows[row][column], Center(row, column));
                yield return (Rows[row][column], -Center(row, column));
            }
        }
    }

    private static Vector2 Center(int row, int column) => new((column + 0.5f) * Square - Width * 0.5f, -(row + 0.5f) * Square);

    private static int RunAcross(int row, int column, bool[,] taken)
    {
        var length = 1;
        while (column + length < Rows[row].Length && Rows[row][column + length] == Rows[row][column] && !taken[row, column + length])
            length++;

        return length;
    }

    private static int RunDown(int row, int column, bool[,] taken)
    {
        var length = 1;
        while (row + length < Rows.Length && Rows[row + length][column] == Rows[row][column] && !taken[row + length, column])
            length++;

        return length;
    }

    private static Vector2 SizeOf(char sign, int columns, int rows)
    {
        var thick = sign switch { '#' => 1.3f, '=' => 1.2f, 'C' => 2f, 'S' => 1f, 'o' => 2f, 'O' => 3f, 'R' => 5f, _ => 1.5f };
        return sign == 'R'
            ? new Vector2(5f, 4f)
            : new Vector2(columns > 1 ? columns * Square : thick, rows > 1 ? rows * Square : thick);
    }
}
