using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Plausibility checks for contacts that clients report.</summary>
internal static class Proximity
{
    /// <summary>Tolerance between the server's positions and those a lagging client saw, in units: about half a second of a dash.</summary>
    public const float Slack = 7;

    /// <summary>Whether the gap between the two characters may have been at most <paramref name="range"/> on the client.</summary>
    public static bool AreNear(Character first, Character second, float range = 0) =>
        Vector2.Distance(first.Position, second.Position) <= (first.Size.Length + second.Size.Length) / 2 + range + Slack;
}
