using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Navigation;

namespace Grimtread.Client.Bots.Actions;

/// <summary>
/// Frees a bot that makes no progress: it pushes against a box or another vehicle, or a dash has carried it into a nook off the
/// navigation grid. The state is kept across stops, because a stalled bot keeps switching to branches that lead the same way.
/// </summary>
internal sealed class StallRecovery(IBotEnvironment botEnvironment, NavigationSystem navigation)
{
    private const float ProgressDistanceSqr = 1;
    private const long StallTimeInMs = 900;
    private const long RestTimeInMs = 400;
    private const float MillisecondsPerUnit = 250;
    private const float HalfWidth = 1.25f;
    private const float CharacterClearance = 2.4f;

    private static readonly float[] Distances = [4, 7, 10];
    private static readonly float[] Angles = [80, -80, 105, -105, 130, -130, 155, -155, 180, 55, -55];

    private readonly Stopwatch _sinceProgress = Stopwatch.StartNew();
    private readonly Stopwatch _sinceUpdate = Stopwatch.StartNew();
    private readonly Stopwatch _sinceSidestep = new();
    private Vector2 _anchor;
    private Vector2 _sidestep;

    /// <summary>Call it in every frame in which the bot drives. Returns the direction of the running sidestep, or null.</summary>
    public Vector2? Update(Vector2 position, Vector2 heading)
    {
        if (_sinceUpdate.ElapsedMilliseconds > RestTimeInMs || Vector2.SqrDistance(position, _anchor) > ProgressDistanceSqr)
        {
            _anchor = position;
            _sinceProgress.Restart();
        }

        _sinceUpdate.Restart();
        if (_sinceSidestep.ElapsedMilliseconds < _sidestep.Length * MillisecondsPerUnit)
            return _sidestep.Normalized;

        if (_sinceProgress.ElapsedMilliseconds < StallTimeInMs || heading.IsZero)
            return null;

        _sidestep = ChooseSidestep(position, heading.Normalized);
        _sinceSidestep.Restart();
        return _sidestep.Normalized;
    }

    // The random side keeps two bots that block each other from mirroring their moves forever.
    private Vector2 ChooseSidestep(Vector2 position, Vector2 heading)
    {
        var side = Random.Instance.Range(0, 2) * 2 - 1;
        foreach (var distance in Distances)
        {
            foreach (var angle in Angles)
            {
                var step = heading.Rotated(side * angle) * distance;
                if (navigation.IsPassable(position + step) && IsWideEnough(position, step) && !MeetsCharacter(position, step))
                    return step;
            }
        }

        return heading.Rotated(Random.Instance.Range(90f, 270f)) * Distances[0];
    }

    private bool MeetsCharacter(Vector2 position, Vector2 step)
    {
        var direction = step.Normalized;
        var characters = botEnvironment.ObjectsProvider.AllCharacters;
        for (var i = 0; i < characters.Count; i++)
        {
            var offset = characters[i].Position - position;
            var ahead = Vector2.Dot(offset, direction);
            var beside = MathF.Abs(Vector2.Dot(offset, direction.PerpendicularClockwise()));
            if (ahead > HalfWidth && ahead < step.Length + HalfWidth && beside < CharacterClearance)
                return true;
        }

        return false;
    }

    private bool IsWideEnough(Vector2 position, Vector2 step)
    {
        var offset = step.Normalized.PerpendicularClockwise() * HalfWidth;
        return navigation.IsPassable(position + offset, position + offset + step, isPrecise: true)
            && navigation.IsPassable(position - offset, position - offset + step, isPrecise: true);
    }
}
