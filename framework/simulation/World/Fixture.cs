using Vek.Core.Geometry;

namespace Vek.Simulation.World;

/// <summary>The collision shape of a simulated object. Its owner moves it by modifying the shape.</summary>
public sealed class Fixture(object owner, IShape shape, Fixture.Type fixtureType)
{
    /// <summary>Fixture categories, which can be combined into a filter mask.</summary>
    [Flags]
    public enum Type
    {
        Nothing = 0,
        Character = 1,
        Ammo = 2,
        Obstacle = 4,
    }

    /// <summary>The character, shot or obstacle that this fixture belongs to.</summary>
    public object Owner { get; } = owner;

    public IShape Shape { get; } = shape;

    public Type FixtureType { get; } = fixtureType;

    /// <summary>True if the shape never changes while registered. Its bounding box is then cached for faster queries.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Whether raycasts and scans include this fixture.</summary>
    public bool Enabled { get; set; } = true;
}
