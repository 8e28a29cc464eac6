using Grimtread.Model.Battle.Validation;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Plausibility check for contacts that clients report.</summary>
internal static class Proximity
{
    /// <summary>Whether the two characters may have touched on the client of one that was dashing.</summary>
    public static bool AreNear(Character first, Character second) =>
        Vector2.Distance(first.Position, second.Position) <= (first.Size.Length + second.Size.Length) / 2 + AntiCheat.DashSlack;
}
