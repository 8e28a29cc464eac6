using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Vek.Simulation.Characters;

/// <summary>Movement with obstacle collision, for game code that moves characters itself. The world doesn't use it.</summary>
public static class CharacterMovement
{
    /// <summary>The distance from an obstacle at which a character stops.</summary>
    public const float KickBackDistance = 0.3f;

    private const float MaxRollback = 5f;
    private const float RollbackStep = 0.1f;

    /// <summary>Returns the position after one movement step, stopping short of the nearest obstacle.</summary>
    public static Vector2 GetNewMovePosition(
        Vector2 currentPos, Vector2 moveInput, float maxSpeed, float deltaTime, FixtureSystem fixtureSystem)
    {
        if (moveInput.SqrLength <= 0)
            return currentPos;

        var newPosition = currentPos + moveInput * maxSpeed * deltaTime;
        fixtureSystem.RayCast(currentPos, newPosition, Fixture.Type.Obstacle, (_, intersection) =>
        {
            var offset = intersection - currentPos;
            newPosition = offset.SqrLength > KickBackDistance * KickBackDistance
                ? intersection - offset.Normalized * KickBackDistance
                : currentPos;
            return FixtureSystem.Result.Stop;
        });
        return newPosition;
    }

    /// <summary>Pushes a character's shape out of an obstacle and slides it along the surface.</summary>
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
