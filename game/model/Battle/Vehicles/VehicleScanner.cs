using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Vehicles;

/// <summary>Finds the vehicles that overlap a circle. Turrets and mines don't count.</summary>
public sealed class VehicleScanner
{
    private readonly FixtureSystem _fixtureSystem;
    private readonly Circle _area;
    private readonly FixtureSystem.ScanHandler _onInside;
    private readonly List<Character> _innerCharacters = [];

    public VehicleScanner(GameWorld gameWorld, Vector2 position, float radius)
    {
        _fixtureSystem = gameWorld.FixtureSystem;
        _area = new Circle(position, radius);
        _onInside = OnInside;
    }

    /// <summary>Returns the vehicles in the circle now. The list is reused by the next call.</summary>
    public List<Character> GetCharacters()
    {
        _innerCharacters.Clear();
        _fixtureSystem.Scan(_area, Fixture.Type.Character, _onInside);
        return _innerCharacters;
    }

    private FixtureSystem.Result OnInside(Fixture fixture)
    {
        var character = (Character)fixture.Owner;
        if (character.CharacterType == CharacterType.Vehicle)
            _innerCharacters.Add(character);

        return FixtureSystem.Result.Continue;
    }
}
