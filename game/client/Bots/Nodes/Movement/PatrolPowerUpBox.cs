/*
 * Looks for a free line between the box and a point beside it, trying the directions in an order
 * shuffled once per node. With no halt delay, an enemy ahead makes it choose another point at
 * once.
 */
using Grimtread.Client.Bots.Characters;
using Vek.Core.Chance;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives to a point beside the nearest power-up box from which the box can be shot.</summary>
public sealed class PatrolPowerUpBox : PatrolPositionWithStop
{
    private readonly Vector2[] _checkDirections = [new(0, 1), new(1, 1), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];
    private ICharacter? _powerUpBox;

    public PatrolPowerUpBox(IBotEnvironment botEnvironment) : base(botEnvironment, delayAfterStop: 0)
    {
        SearchRadius = new(2, 3);
        _checkDirections.Shuffle();
    }

    protected override Vector2 ObjectivePosition => _powerUpBox!.Position;

    /// <summary>
    /// Looks up the box again on each call, so this must run before ObjectivePosition is read.
    /// </summary>
    protected override bool HasObjective() => (_powerUpBox = Objects.GetNearestPowerUpBox()) != null;

    protected override Vector2 GenerateMovePosition()
    {
        var box = ObjectivePosition;
        foreach (var direction in _checkDirections)
        {
            // Diagonals aren't unit vectors: (1, 1) times 3 lies about 4.2 from the box.
            var point = box + direction * Random.Instance.Range(SearchRadius);
            if (!BotEnvironment.HasObstacle(box, point))
                return point;
        }

        return GetPatrolPointAround(box);
    }
}
