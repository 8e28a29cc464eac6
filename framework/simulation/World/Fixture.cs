using Vek.Core.Geometry;

namespace Vek.Simulation.World;

/// <summary>What can be hit: the shape of a simulated object. Its owner moves it by writing into the shape.</summary>
public sealed class Fixture(object owner, IShape shape, Fixture.Type fixtureType)
{
    /// <summary>The kinds; together they make a filter.</summary>
    [Flags]
    public enum Type
    {
        Nothing = 0,
        Character = 1,
        Ammo = 2,
        Obstacle = 4,
    }

    /// <summary>The character, ammunition or obstacle that is hit.</summary>
    public object Owner { get; } = owner;

    public IShape Shape { get; } = shape;

    public Type FixtureType { get; } = fixtureType;

    /// <summary>The shape never changes while the fixture can be found. Most of a map is fixed, and shots pass it quickly.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Nothing finds a disabled fixture.</summary>
    public bool Enabled { get; set; } = true;
}
