namespace Vek.Simulation.Ammunition;

/// <summary>Timing and spread of a volley: its shots follow one another, evenly distributed across the aim.</summary>
/// <param name="Interval">Seconds between two shots.</param>
/// <param name="Width">Units between the outermost shots at the gun's range.</param>
/// <param name="IsParallel">Whether the shots start as far apart as they end. Otherwise they fan out from the muzzle.</param>
/// <param name="IsFollowing">Whether each shot starts where the shooter is at the time that it fires.</param>
public sealed record VolleyPattern(float Interval, float Width, bool IsParallel, bool IsFollowing);
