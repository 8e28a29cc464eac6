/*
 * Checks when forests and smoke hide characters, and when a forest turns transparent for the hero.
 * A test sets up a square area with AddArea, puts Dummy characters into it with AddCharacter,
 * steps the client and reads IsVisible. All of them share the hero's battle that the field
 * initializer starts, and most of the action takes place at Wood, so that the battle's own objects
 * don't interfere.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Visibility;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Simulation.Characters;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Battle;

public sealed class VisibilityTests : IDisposable
{
    // Far outside the map, away from its own forests and vehicles.
    private static readonly Vector2 Wood = new(200, 200);

    private readonly TestClient _client = TestClient.InBattle(new SandboxBattle(GameMode.Trial) { BotCount = 0 });
    /// <summary>
    /// Counts up with each added character, so no two dummies of a test share an id.
    /// </summary>
    private int _nextId = 1000;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(HidingArea.Type.Forest, 2, 5.9f, true)]
    [InlineData(HidingArea.Type.Forest, 2, 6, false)]
    [InlineData(HidingArea.Type.Forest, 1, 1, false)]
    [InlineData(HidingArea.Type.Smoke, 2, 1, false)]
    public void Only_a_near_enemy_in_the_same_forest_reveals_a_character(HidingArea.Type type, byte team, float distance, bool isVisible)
    {
        AddArea(type);
        var hider = AddCharacter(1, Wood);
        // The square reaches 10 to each side, so the second character is inside it at all the
        // distances used. A dummy sees 6 far: an enemy at 5.9 reveals the hider and one at exactly
        // 6 doesn't.
        AddCharacter(team, Wood + Vector2.Right * distance);

        _client.Step();

        // Proves that a visible hider was revealed inside the area and isn't simply standing
        // outside it.
        Assert.True(hider.IsInHidingArea);
        Assert.Equal(isVisible, hider.IsVisible);
    }

    [Theory]
    [InlineData(HidingArea.Type.Forest, true)]
    [InlineData(HidingArea.Type.Smoke, false)]
    public void Each_shot_from_a_forest_gives_the_shooter_away_for_a_while(HidingArea.Type type, bool isRevealed)
    {
        AddArea(type);
        var hider = AddCharacter(1, Wood);
        // The second shot falls 2.4 seconds after the first and has to restart the time of
        // exposure, as the shooter must still be visible 4.8 seconds after the first shot.
        for (var shot = 0; shot < 2; shot++)
        {
            new CharacterShootingEvent(CharacterShootingEvent.ShotOrigin.MyShoot, hider, Vector2.Up).Launch();
            _client.StepSeconds(2.4f);
            Assert.Equal(isRevealed, hider.IsVisible);
        }

        // Now 2.6 seconds have passed since the last shot, so the exposure ends between 2.4 and
        // 2.6 seconds.
        _client.StepSeconds(0.2f);
        Assert.False(hider.IsVisible);
    }

    [Fact]
    public void Smoke_that_was_announced_twice_hides_nothing_once_it_has_cleared()
    {
        var smoke = AddArea(HidingArea.Type.Smoke);
        // AddArea has already made the smoke known, so this is the second announcement of the same
        // area.
        new HidingAreaEvent(smoke, HidingAreaEvent.StatusType.Enabled).Launch();
        var hider = AddCharacter(1, Wood);
        _client.Step();

        smoke.Object.SetActive(false);
        // One unit to the right is still within the square, so the hider can become visible only
        // because the smoke is gone.
        hider.Position2d += Vector2.Right;
        _client.Step();

        Assert.True(hider.IsVisible);
    }

    [Fact]
    public void A_forest_is_see_through_while_the_hero_is_in_it_and_closes_when_the_hero_dies()
    {
        var forest = AddArea(HidingArea.Type.Forest);
        var trees = forest.Object.Add(new MeshRenderer { SharedMaterial = new Material("foliage") }).Material!;
        // The corners were laid out around Wood, so shifting the root by the hero's position minus
        // Wood centres the forest on the hero.
        forest.Transform.Position = (TestBattle.Hero.Position2d - Wood).ToVector3();
        _client.Step();
        // The trees and the new position came after AddArea; this announces the forest in its
        // final state.
        new HidingAreaEvent(forest, HidingAreaEvent.StatusType.Enabled).Launch();
        _client.StepSeconds(0.3f);
        Assert.Equal((0.45f, false), (trees.GetFloat("_Opacity"), TestBattle.Hero.IsVisible));

        TestBattle.Cheat(CheatType.BattleDie);
        _client.StepSeconds(1);
        Assert.Equal(1, trees.GetFloat("_Opacity"));
    }

    private static HidingArea AddArea(HidingArea.Type type)
    {
        var root = new SceneObject("area").Transform;
        // The corners follow the outline of the square in order and must exist before UpdateShape,
        // since the area takes its shape from this parent.
        foreach (var corner in (Vector2[])[new(-10, -10), new(-10, 10), new(10, 10), new(10, -10)])
            new SceneObject("corner", root).Transform.Position = (Wood + corner).ToVector3();
        var area = root.Object.Add(new HidingArea { HidingAreaType = type, ShapeParent = root, RenderersParent = root });
        area.UpdateShape();
        return area;
    }

    private Dummy AddCharacter(byte team, Vector2 position)
    {
        var view = new SceneObject("dummy").Add(new Dummy());
        view.Setup(new Character(new CharacterConfig { MaxHealth = 1 }) { CharacterId = _nextId++, TeamIndex = team, Position = position });
        view.MakeValid();
        return view;
    }

    /// <summary>
    /// A motionless character without a model, which has just what the visibility rules need.
    /// </summary>
    private sealed class Dummy : StandardCharacterBehaviour
    {
        public override Type CharacterType => Type.Container;

        public override Vector2 Velocity => Vector2.Zero;

        /// <summary>
        /// The distances 5.9 and 6 in the forest cases lie on either side of this limit.
        /// </summary>
        public override float ViewRadius => 6;
    }
}
