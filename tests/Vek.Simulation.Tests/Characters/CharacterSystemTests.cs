/*
 * Runs a character system inside a small battle and checks the life of its characters: creation
 * and ids, movement, immortality, removal and lookup by team or owner. Tests change a character or
 * its control directly and then tick the battle, because the system acts on such changes during
 * the tick. The last test needs no battle and checks only the arithmetic of a character's limits.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Characters;

public sealed class CharacterSystemTests : IDisposable
{
    private readonly Battlefield _battle = new();

    private CharacterSystem System => _battle.World.CharacterSystem;

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void Dead_characters_are_removed_next_tick_newest_first_and_found_until_then()
    {
        var destroyed = new List<string>();
        // The lookup runs inside the event, which shows that handlers can still find the character
        // by its id while it is being destroyed.
        System.OnCharacterDestroyed += character =>
            destroyed.Add($"{character.CharacterId}, found {System.GetCharacterById(character.CharacterId) == character}");
        var vehicles = Enumerable.Range(0, 4).Select(i => _battle.AddVehicle(new Vector2(i * 10, 0))).ToArray();

        vehicles[0].Health = 0;
        vehicles[2].Health = -5;
        _battle.Tick();

        Assert.Equal(["3, found True", "1, found True"], destroyed);
        // The order fits a removal from the end that fills each gap with the last element: ids 1,
        // 2, 3, 4 become 1, 2, 4 and then 4, 2. The list of controls must be rearranged in the
        // same way to stay parallel.
        Assert.Equal([vehicles[3], vehicles[1]], System.Characters);
        Assert.Equal(System.Characters, System.CharacterControls.Select(control => control.Character));
        Assert.Null(System.GetCharacterById(1));
        Assert.Equal(2, _battle.World.FixtureSystem.GetFixtures(Fixture.Type.Character).Count);
    }

    [Fact]
    public void Ids_are_unique_reused_after_a_delay_and_fit_into_a_byte()
    {
        using var log = new LogCapture();
        var config = new CharacterConfig { MaxHealth = 1 };
        var wanted = Battlefield.Describe(config, Vector2.Zero) with { GenerateCharacterId = false, CharacterId = 5 };

        var first = System.CreateCharacter(wanted)!;
        Assert.Null(System.CreateCharacter(wanted));
        Assert.Contains(log.Errors, line => line.EndsWith("Character already existed = 5"));

        first.Health = 0;
        _battle.Tick();
        // An id that is asked for explicitly is free again as soon as its owner has been removed.
        // This character stays alive, so id 5 remains taken during the loop below.
        Assert.NotNull(System.CreateCharacter(wanted));

        var ids = new List<int>();
        for (var i = 0; i < 300; i++)
        {
            var character = System.CreateCharacter(Battlefield.Describe(config, Vector2.Zero))!;
            ids.Add(character.CharacterId);
            character.Health = 0;
            _battle.Tick();
        }

        // Each character dies before the next is created, yet its id isn't reused at once: the 254
        // free ids from 1 to 255 are handed out first, and the next one starts again at 1.
        Assert.Equal(Enumerable.Range(1, 255).Except([5]), ids.Take(254));
        Assert.Equal(1, ids[254]);
    }

    [Theory]
    [InlineData(CharacterType.Vehicle, true)]
    [InlineData(CharacterType.TrackedMine, true)]
    [InlineData(CharacterType.Turret, true)]
    [InlineData(CharacterType.Radar, false)]
    [InlineData(CharacterType.Chest, false)]
    [InlineData((CharacterType)9, false)]
    public void A_movable_character_follows_its_clients_reports_and_is_hit_there(CharacterType type, bool canMove)
    {
        System.CharacterFactory = new Battlefield.FactoryOf(type);
        var character = _battle.AddVehicle(Vector2.Zero);
        var control = System.GetCharacterControl(character.CharacterId)!;

        control.TargetMovePoint = new Vector2(7, 1);
        character.Direction = Vector2.Right;
        _battle.Tick();

        Assert.Equal(canMove ? new Vector2(7, 1) : Vector2.Zero, character.Position);
        Assert.Equal(character.Position, control.Fixture.Shape.Position);
        // For a type that can't move, the fixture keeps its old direction as well, although the
        // character itself was turned to the right.
        Assert.Equal(canMove ? Vector2.Right : Vector2.Up, control.Fixture.Shape.Direction);
    }

    [Fact]
    public void Immortality_ends_to_the_millisecond_however_often_it_was_given()
    {
        var vehicle = _battle.AddVehicle(Vector2.Zero);
        System.SetCharacterImmortalPeriod(vehicle, 1000);
        System.SetCharacterImmortalPeriod(vehicle, 3000);

        // The second period replaces the first, which would have ended at 1000. At exactly 3000 ms
        // the vehicle is still immortal; the next millisecond ends it and resets the timestamp to
        // 0.
        _battle.Tick(milliseconds: 3000);
        Assert.True(vehicle.IsImmortal);

        _battle.Tick(milliseconds: 1);
        Assert.False(vehicle.IsImmortal);
        Assert.Equal(0, vehicle.ImmortalTillTimestamp);
    }

    [Fact]
    public void Team_counts_include_only_vehicles_and_owner_counts_all_characters()
    {
        var vehicle = _battle.AddVehicle(Vector2.Zero, ownerId: 3, teamIndex: 2);
        System.CharacterFactory = new Battlefield.FactoryOf(CharacterType.Turret);
        var turret = _battle.AddVehicle(Vector2.Zero, ownerId: 3, teamIndex: 2);
        _battle.AddVehicle(Vector2.Zero, ownerId: 4, teamIndex: 1);

        Assert.Equal([vehicle], System.GetCharactersByTeamIndex(2));
        Assert.Equal([vehicle, turret], System.GetCharactersByOwner(3));
    }

    [Fact]
    public void Multipliers_and_adders_determine_speed_and_health()
    {
        var character = new Character(new CharacterConfig { Speed = 10, MaxHealth = 1000 })
        {
            SpeedAdder = 2,
            SpeedMultiplier = 0.5f,
            HealthMultiplier = 0.3333f,
            HealthAdder = 50,
        };

        // The speed adder counts before the multiplier, (10 + 2) * 0.5 = 6, but the health adder
        // after it: 1000 * 0.3333 + 50 = 383.3, which becomes the integer 383.
        Assert.Equal(6, character.MaxSpeed);
        Assert.Equal(383, character.MaxHealth);
    }
}
