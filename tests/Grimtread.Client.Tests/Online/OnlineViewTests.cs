using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Testing;

namespace Grimtread.Client.Tests.Online;

public sealed class OnlineViewTests
{
    [Fact]
    public void A_vehicle_is_seen_aiming_where_it_aims_and_standing_as_it_stands()
    {
        // 120 ms round trip with 20 ms jitter and 2 % loss. The vehicle turns slowly and has a turret with a limited angle.
        using var duel = new OnlineDuel(VehicleConfig.Identifier.TankHeavy04, new WireQuality(0.02, 50, 20));
        var player = duel.Players[0];

        player.AimAt(20f, -33f);
        player.Drive(-1f, 0f); // backs off from its target
        duel.StepSeconds(0.6f);
        Assert.Equal(duel.Truth(0).Turret, duel.View(0).Turret, 5f);

        foreach (var (x, y, seconds) in new[] { (0f, 1f, 0.05f), (0.5f, -1f, 0.05f), (-1f, 0f, 0.5f), (1f, 0f, 2.5f) })
        {
            player.Drive(x, y); // two turns on the spot, a short drive, and a ram
            duel.StepSeconds(seconds);
            player.Drive(0f, 0f);
            AssertSeenAtRest(duel, $"after {seconds} s toward {x}, {y}");
        }

        player.Dash(-1f, 0.5f);
        AssertSeenAtRest(duel, "after a dash");
    }

    private static void AssertSeenAtRest(OnlineDuel duel, string when)
    {
        duel.StepSeconds(3f);
        for (var player = 0; player < 2; player++)
        {
            var (truth, view) = (duel.Truth(player), duel.View(player));
            var distance = Vector2.Distance(truth.Position, view.Position);
            var turn = MathF.Abs(MathF.IEEERemainder(truth.Hull - view.Hull, 360f));
            Assert.True(distance < 0.3f && turn < 5f, $"Vehicle {player} is {distance} units and {turn} degrees off {when}.");
        }
    }
}
