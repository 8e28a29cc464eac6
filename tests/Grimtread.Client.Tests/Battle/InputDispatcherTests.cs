using Grimtread.Client.Battle.Input;
using Vek.Core.Geometry;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Grimtread.Client.Tests.Battle;

public sealed class InputDispatcherTests
{
    [Fact]
    public void Movement_reports_of_two_frames_share_a_request_to_a_network_server()
    {
        const int Frames = 60;
        using var server = new ScriptedUdpServer();
        using var client = new TestClient();
        NetworkEngine.Instance.Connect(server.Address);
        client.WaitUntil(() => NetworkEngine.Instance.IsConnected());

        var dispatcher = new InputDispatcher();
        dispatcher.OnCreate();
        for (var i = 0; i < Frames; i++)
        {
            dispatcher.AddCharacterMovement(7, new CharacterMovementData { Position = { Value = new Vector2(i, 0) } });
            client.Step();
        }

        dispatcher.OnDestroy();
        client.WaitUntil(() => server.Sessions.Single().Counters.Count >= Frames / 2);
        Assert.True(server.Sessions.Single().Counters.Count < Frames * 2 / 3); // the client sends a few pings too
    }
}
