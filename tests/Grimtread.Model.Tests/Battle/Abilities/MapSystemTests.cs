/*
 * Checks where a thrown object lands when walls, the map border or a base are in the way. Most
 * tests go through Land, which throws from the origin straight along y with a range of 20, so only
 * the y value of the result can vary. ValidatePointWithImpassables moves a blocked point back
 * towards the thrower, while IsFree only answers whether a spot is clear. The test framework
 * creates a new instance per case, so walls added to _battle do not carry over.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Abilities;

public sealed class MapSystemTests : IDisposable
{
    private readonly TestBattle _battle = new();

    public void Dispose() => _battle.Dispose();

    /// <summary>
    /// The walls cover y from 9 to 11 and from 19.5 to 20.5. Aiming at 10 gives 9 - 0.5 - 0.25 =
    /// 8.25, and aiming at 20 gives 19.5 - 0.75 = 18.75. The border needs only the radius: 25 - 0.5
    /// = 24.5.
    /// </summary>
    [Theory]
    [InlineData(5, 5)] // open ground
    [InlineData(10, 8.25f)] // where it just touches the wall, and half a radius more
    [InlineData(20, 18.75f)] // also with a wall between
    [InlineData(30, 24.5f)] // behind the border, which lies at 25
    public void A_landing_point_inside_a_wall_moves_to_the_throwers_side(float aimY, float expectedY)
    {
        _battle.AddWall(0, 10, width: 20, height: 2);
        _battle.AddWall(0, 20, width: 20, height: 1);
        _battle.System<BattleInfoSystem>().MapConfig = new MapConfig { WorldBoundary = new Rect(-25, -25, 50, 50) };

        var landing = Land(aimY, radius: 0.5f);

        Assert.Equal(0, landing.x, 3);
        Assert.Equal(expectedY, landing.y, 3);
    }

    /// <summary>
    /// The first wall spans -5 to 25 and so covers the thrower as well. In the second battle the
    /// nearest free point would be 16 - 0.75 = 15.25, beyond the range of 10. Both end 0.001 ahead
    /// of the thrower.
    /// </summary>
    [Fact]
    public void Without_free_ground_in_range_the_landing_point_is_in_front_of_the_thrower()
    {
        _battle.AddWall(0, 10, width: 20, height: 30);
        Assert.Equal(new Vector2(0, 0.001f), Land(10, radius: 0.5f));

        using var open = new TestBattle();
        open.AddWall(0, 18, width: 20, height: 4);
        Assert.Equal(
            new Vector2(0, 0.001f),
            open.System<MapSystem>().ValidatePointWithImpassables(new Vector2(0, 18), Vector2.Zero, 0.5f, maxRange: 10, false));
    }

    /// <summary>
    /// The wall reaches from x = -10 to 10. The point at 8 is inside it but far from its centre,
    /// while the circle around 11 starts at 10.5 and is clear.
    /// </summary>
    [Fact]
    public void Something_small_may_not_stand_inside_a_long_wall()
    {
        _battle.AddWall(0, 10, width: 20, height: 4);
        Assert.False(_battle.System<MapSystem>().IsFree(new Vector2(8, 10), radius: 0.5f));
        Assert.True(_battle.System<MapSystem>().IsFree(new Vector2(11, 10), radius: 0.5f));
    }

    /// <summary>
    /// The base covers y from 8 to 12, so a radius of 1 allows at most 7. The vehicle at (0, 5)
    /// never blocks a landing, even when bases are checked.
    /// </summary>
    [Fact]
    public void A_base_counts_as_an_obstacle_only_on_request()
    {
        _battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            Position = new Vector2(0, 10),
            Direction = Vector2.Up,
            Health = 1,
            CharacterConfig = new CharacterConfig { ConfigId = OrvaneConfigurator.CharacterRadarConfigId(), Size = new Vector2(4, 4) },
        });
        _battle.AddVehicle(0, 5);

        Assert.Equal(new Vector2(0, 5), Land(5, radius: 1, validateWithRadar: true));
        Assert.Equal(new Vector2(0, 10), Land(10, radius: 1));
        Assert.InRange(Land(10, radius: 1, validateWithRadar: true).y, 5, 7);
    }

    private Vector2 Land(float aimY, float radius, bool validateWithRadar = false) =>
        _battle.System<MapSystem>().ValidatePointWithImpassables(new Vector2(0, aimY), Vector2.Zero, radius, 20, validateWithRadar);
}
