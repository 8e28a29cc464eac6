/*
 * Checks how far a character may step towards an obstacle, in which direction overlapping shapes
 * are pushed apart, and where a vehicle ends up after it is taken out of a wall. The step test
 * goes through a fixture system, while the others hand shapes straight to the rollback code.
 * Rectangles are given by centre, size and direction, and the expected numbers follow from their
 * edges.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Characters;

public sealed class CharacterMovementTests
{
    [Theory]
    [InlineData(2, 1.7f)] // as near as it may come
    [InlineData(0.2f, 0)]
    [InlineData(9, 5)]
    public void A_step_ends_in_front_of_an_obstacle(float obstacleAt, float expected)
    {
        var fixtures = new FixtureSystem();
        // The centre is one unit beyond obstacleAt and the width is two, so the near face lies at
        // x = obstacleAt. A face at 2 stops the step at 1.7, a gap of 0.3; a face at 0.2 is
        // already within that gap, so nothing moves; a face at 9 is beyond the free step of 10 *
        // 0.5 = 5.
        var wall = new Rectangle(new Vector2(obstacleAt + 1, 0), new Vector2(2, 9), Vector2.Up);
        fixtures.AddFixture(new Fixture("wall", wall, Fixture.Type.Obstacle));

        var position = CharacterMovement.GetNewMovePosition(Vector2.Zero, Vector2.Right, 10, 0.5f, fixtures);

        Assert.Equal(expected, position.x, 0.001f);
        Assert.Equal(Vector2.Zero, CharacterMovement.GetNewMovePosition(Vector2.Zero, Vector2.Zero, 10, 0.5f, fixtures));
    }

    [Theory]
    [InlineData(0, 1.4f, 0, 1)] // the top
    [InlineData(1.4f, 0, 1, 0)] // the right side
    [InlineData(1.3f, 1.3f, 0.5f, 0.5f)] // the corner between them
    public void A_shape_is_pushed_out_of_a_square_through_the_face_that_it_touches(float x, float y, float outX, float outY)
    {
        var square = new Rectangle(Vector2.Zero, new Vector2(2, 2), Vector2.Up);
        var intruder = new Rectangle(new Vector2(x, y), Vector2.One, Vector2.Up);

        Assert.Equal(new Vector2(outX, outY), ShapeRollback.GetRollbackDirection(intruder, square));
    }

    [Fact]
    public void Circles_separate_along_their_centres_and_an_enclosed_shape_moves_up()
    {
        using var log = new LogCapture();
        var circle = new Circle(Vector2.Zero, 1);

        Assert.Equal(Vector2.Right, ShapeRollback.GetRollbackDirection(new Circle(new Vector2(3, 0), 1), circle));
        // Circles with the same centre have no line between their centres, so the result is zero
        // instead of a direction.
        Assert.Equal(Vector2.Zero, ShapeRollback.GetRollbackDirection(new Circle(Vector2.Zero, 1), circle));
        Assert.Equal(Vector2.Up, ShapeRollback.GetRollbackDirection(
            new Rectangle(Vector2.Zero, Vector2.One, Vector2.Up), new Rectangle(Vector2.Zero, new Vector2(9, 9), Vector2.Up)));
        Assert.EndsWith("Error in CalculateRollbackDirection!", Assert.Single(log.Errors));
    }

    [Fact]
    public void A_vehicle_driven_into_a_wall_slides_along_it()
    {
        var wall = new Rectangle(new Vector2(0, 2), new Vector2(20, 2), Vector2.Up);
        var start = new Vector2(0, 0.3f);
        // The vehicle spans y from 0.3 to 1.3 and the wall begins at 1, so they overlap by 0.3.
        // Only that part of the move may be undone: x has to stay at 1.
        var vehicle = new Rectangle(start + new Vector2(1, 0.5f), Vector2.One, Vector2.Up);

        CharacterMovement.RollbackCharacterPosition(vehicle, start, wall);

        Assert.False(vehicle.Overlaps(wall));
        Assert.Equal(1, vehicle.Position.x, 0.001f);
    }
}
