using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Vek.Simulation.Characters;

/// <summary>Movement against obstacles for game code that moves characters by itself; the world does not.</summary>
public static class CharacterMovement
{
    /// <summary>How far in front of an obstacle a character stops.</summary>
    public const float KickBackDistance = 0.3f;

    private const float MaxRollback = 5f;
    private const float RollbackStep = 0.1f;

    /// <summary>Where one step of movement ends, short of the nearest obstacle.</summary>
    public static Vector2 GetNewMovePosition(
        Vector2 currentPos, Vector2 moveInput, float maxSpeed, float deltaTime, FixtureSystem fixtureSystem)
    {
        if (moveInput.SqrLength <= 0)
            return currentPos;

        var newPosition = currentPos + moveInput * maxSpeed * deltaTime;
        fixtureSystem.RayCast(currentPos, newPosition, Fixture.Type.Obstacle, (_, intersection) =>
        {
            var way = intersection - currentPos;
            newPosition = way.SqrLength > KickBackDistance * KickBackDistance
                ? intersection - way.Normalized * KickBackDistance
                : currentPos;
            return FixtureSystem.Result.Stop;
        });
        return newPosition;
    }

    /// <summary>Takes a character's shape out of the obstacle into which it was moved and lets it slide along.</summary>
    public static void RollbackCharacterPosition(IShape characterShape, Vector2 characterOldPosition, IShape obstacleShape)
    {
        var delta = characterShape.Position - characterOldPosition;
        var direction = ShapeRollback.GetRollbackDirection(characterShape, obstacleShape);
        var limit = MathF.Min(MaxRollback, delta.Length);
        for (var distance = RollbackStep; distance < limit; distance += RollbackStep)
        {
            characterShape.Position = characterOldPosition + direction * distance;
            if (!characterShape.Overlaps(obstacleShape))
                break;
        }

        var left = delta - (characterShape.Position - characterOldPosition);
        characterShape.Position += Vector2.Projection(left, direction.PerpendicularClockwise());
    }
}
