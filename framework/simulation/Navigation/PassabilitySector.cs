namespace Vek.Simulation.Navigation;

public sealed class PassabilitySector : Sector
{
    public bool IsPassable { get; set; }

    /// <summary>255 is the easiest ground. Moving obstacles lower it.</summary>
    public byte Weight { get; set; }

    /// <summary>Of the last search: the cheapest known way from its start, <see cref="int.MaxValue"/> where it did not get.</summary>
    public int Cost { get; set; }

    /// <summary>Of the last search: from where that way comes.</summary>
    public PassabilitySector? PreviousSector { get; set; }

    /// <summary>Of the last search.</summary>
    internal float DistanceToEnd { get; set; }
}
