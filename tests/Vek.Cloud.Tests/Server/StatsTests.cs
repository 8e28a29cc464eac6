/*
 * Feeds known traffic to the statistics of one peer and checks on a fake clock that a report is
 * logged only once more than 3000 milliseconds have passed.
 */
#define SERVER_STATS
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Server.Network;
using Vek.Core.Time;
using Vek.Network;
using Vek.Testing;

namespace Vek.Cloud.Tests.Server;

public sealed class StatsTests : IDisposable
{
    public void Dispose() => Clock.Reset();

    [Fact]
    public void Peer_traffic_is_reported_every_few_seconds()
    {
        var time = new FakeTimeProvider();
        Clock.Replace(time);
        using var log = new LogCapture();
        var stats = new Stats(5);
        stats.OnSendBytes(100);
        stats.OnSendOperation(new PingOperation());
        stats.OnReceiveBytes(20);
        stats.OnReceiveOperation(EchoRequest.Of("a"));
        stats.OnReceiveOperation(EchoRequest.Of("b"));
        time.Advance(TimeSpan.FromMilliseconds(3000));
        // Exactly 3000 milliseconds are still too few, so this call logs nothing.
        stats.Log();
        time.Advance(TimeSpan.FromMilliseconds(1));
        stats.Log();
        // The report at 3001 started a new interval, so this call adds no second line.
        stats.Log();

        var reports = log.Lines.Where(line => line.StartsWith("PEER")); // the contexts of an earlier test may still be ending
        Assert.Equal(["PEER = 5; TIME = 3001; \n SEND: 100 bytes \n[ 0 ] = 1; \n RCVD:  20 bytes \n[ 221 ] = 2; "], reports);
    }
}
