using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.World;

namespace Vek.Simulation.Characters;

/// <summary>Moves a character and its hitbox to the last position accepted from its client.</summary>
public sealed class CharacterControl
{
    private readonly FixtureSystem _fixtureSystem;
    private readonly bool _isEnabled;
    private bool _hasMoved; // since the last tick

    public CharacterControl(GameWorld world, Character character)
    {
        _fixtureSystem = world.FixtureSystem;
        _isEnabled = IsSuitableForMoving(character);
        Character = character;
        TargetMovePoint = character.Position;
        Fixture = new Fixture(character, new Rectangle(character.Position, character.Size, character.Direction), Fixture.Type.Character);
    }

    public Character Character { get; }

    public Fixture Fixture { get; }

    /// <summary>The position that the character moves to next.</summary>
    public Vector2 TargetMovePoint { get; set; }

    public static bool IsSuitableForMoving(Character character)
    {
        switch (character.CharacterType)
        {
            case CharacterType.Vehicle or CharacterType.TrackedMine or CharacterType.Turret:
                return true;

            case CharacterType.Radar or CharacterType.Chest:
                return false;

            default:
                Log.Error("character control :: unknown character type " + (byte)character.CharacterType);
                return false;
        }
    }

    public void OnCharacterCreated() => _fixtureSystem.AddFixture(Fixture);

    public void OnCharacterDestroyed() => _fixtureSystem.RemoveFixture(Fixture);

    public void Update()
    {
        Move();
        _hasMoved = false;
    }

    /// <summary>
    /// Moves the character at once, unless it has moved since the last tick. The next tick leaves it there and shows it to all players, so
    /// that no client can shoot from afar and return unseen.
    /// </summary>
    public void Move()
    {
        if (!_isEnabled || _hasMoved)
            return;

        _hasMoved = true;
        Character.Position = TargetMovePoint;
        Fixture.Shape.Position = Character.Position;
        if (!Character.Direction.IsZero) // a shape's direction can't be zero
            Fixture.Shape.Direction = Character.Direction;
    }
}
