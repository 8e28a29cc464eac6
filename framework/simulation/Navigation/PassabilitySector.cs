namespace Vek.Simulation.Navigation;

public sealed class PassabilitySector : Sector
{
    public bool IsPassable { get; set; }

    /// <summary>Terrain quality, where 255 is the cheapest to cross. Dynamic obstacles reduce it.</summary>
    public byte Weight { get; set; }

    /// <summary>
    /// The cheapest known cost from the start of the last search, or <see cref="int.MaxValue"/> if the sector wasn't reached.
    /// </summary>
    public int Cost { get; set; }

    /// <summary>The predecessor on the cheapest path of the last search.</summary>
    public PassabilitySector? PreviousSector { get; set; }

    /// <summary>The heuristic distance to the goal of the last search.</summary>
    internal float DistanceToEnd { get; set; }
}
