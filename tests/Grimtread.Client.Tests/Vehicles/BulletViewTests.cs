using Grimtread.Client.App.Sandbox;
using Grimtread.Model;
using Grimtread.Model.Play;

namespace Grimtread.Client.Tests.Vehicles;

public sealed class BulletViewTests
{
    private const float StallPeriod = 3;
    private const int BotsInBattle = 9; // the map has no room for more

    [Theory]
    [InlineData(0.0167f, 0.0167f)]
    [InlineData(0.0167f, 0.04f)]
    [InlineData(0.002f, 0.04f)]
    public void Every_bullet_is_seen_where_it_is_and_ends_where_it_ends(float shortFrame, float longFrame)
    {
        for (var (seen, all) = (0, 1); seen < all; seen += BotsInBattle)
        {
            using var client = TestClient.WithProfile();
            var vehicles = PlayConfigStorage.PlayConfig.AvailableVehicles;
            all = vehicles.Count;
            var next = vehicles.Skip(Math.Min(seen, all - BotsInBattle)).Take(BotsInBattle); // one bot alone would find no enemy
            new SandboxBattle(GameMode.TeamDeathmatch) { BotVehicles = [.. next] }.Start();
            WatchBattle(client, shortFrame, longFrame);
        }
    }

    private static void WatchBattle(TestClient client, float shortFrame, float longFrame)
    {
        client.RunUntilBattleStarts();
        using var bullets = new BulletWatcher();
        var random = new System.Random(5);
        for (float time = 0, stallTime = StallPeriod; time < 5 * StallPeriod;)
        {
            var isStall = time > stallTime;
            var seconds = isStall ? 0.3f : random.Next(2) == 0 ? shortFrame : longFrame;
            client.StepFrame(seconds);
            bullets.Sample();
            time += seconds;
            stallTime += isStall ? StallPeriod : 0;
        }

        Assert.InRange(bullets.Ended.Count, 10, int.MaxValue);
        Assert.DoesNotContain(bullets.Ended, bullet => !bullet.IsShownTruly);
    }
}
