using Vek.Cloud.Server.Network;
using Vek.Core.Time;
using Vek.Network;

namespace Vek.Cloud.Tests.Server;

public sealed class NetworkEngineTests : IDisposable
{
    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void AClientShakesHandsEncryptsAsksAndMovesOn()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        client.Encrypt();
        Assert.Equal("hello", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);

        client.Send(new PingOperation());
        client.WaitFor<PingOperation>();

        client.Send(new MoveRequest { TemporaryIdentifier = 200 });
        client.WaitUntil(() => _server.Room.Visits == 1);
        Assert.Equal("room", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);
        Assert.Equal((0, 1, 1), (_server.Hall.PeersAmount, _server.Room.PeersAmount, _server.Room.Visits));
    }

    [Fact]
    public void FiveHundredWhoCutTheLineLeaveNoGhost()
    {
        var peersBefore = ClientPeer.TotalPeers;
        Parallel.For(0, 500, new ParallelOptions { MaxDegreeOfParallelism = 25 }, i => LiveShortly(i * 7 % 61, saysGoodbye: i % 2 == 0));

        Eventually(() => ClientPeer.TotalPeers == peersBefore);
        Assert.NotEmpty(_server.Visitors);
        Assert.All(_server.Visitors, visitor => Assert.Equal(1, visitor.Saves));
        Assert.Equal((0, 0, 0), (_server.Hall.PeersAmount, _server.Room.PeersAmount, _server.Room.Visits));
    }

    [Fact]
    public void AnAnswerThatIsTooLargeForTheWireBecomesAnError()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        var answer = client.Ask<EchoResponse>(EchoRequest.Of("hello", times: 100_000));
        Assert.Equal(Vek.Network.GameServer.ErrorCode.ServerError, answer.ErrorCode);
    }

    /// <summary>Does what a player does in the first moments, and is gone in the middle of it.</summary>
    private void LiveShortly(int milliseconds, bool saysGoodbye)
    {
        var client = new ScriptedClient(_server.Port);
        var hasSpoken = false;
        for (var end = Clock.Elapsed + TimeSpan.FromMilliseconds(milliseconds); Clock.Elapsed < end; Thread.Sleep(1))
        {
            client.Poll();
            if (!client.IsConnected || hasSpoken)
                continue;

            hasSpoken = true;
            client.Send(new HandShakeOperation(), new LoginRequest { TemporaryIdentifier = 1 }, new MoveRequest { TemporaryIdentifier = 2 });
        }

        if (saysGoodbye)
            client.Dispose();
        else
            client.Vanish();
    }

    private static void Eventually(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(20)));
}
