namespace Vek.Core.Identifiers;

/// <summary>The part of the world whose servers a player prefers.</summary>
public enum RegionType : byte
{
    Undefined = 0,
    WesternEurope = 1,
    NorthAmerica = 2,
    SoutheastAsia = 3,
}
