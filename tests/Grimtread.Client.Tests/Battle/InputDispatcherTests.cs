/*
 * Connects a client to a scripted local server, queues movements for two characters in each frame,
 * and counts what the server received to prove that they were bundled.
 */
using Grimtread.Client.Battle.Input;
using Vek.Core.Geometry;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Grimtread.Client.Tests.Battle;

public sealed class InputDispatcherTests
{
    [Fact]
    public void All_movement_of_a_frame_reaches_the_server_in_one_request()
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
            // Two characters over 60 frames give 120 movements.
            foreach (var character in new[] { 7, 8 })
                dispatcher.AddCharacterMovement(character, new CharacterMovementData { Position = { Value = new Vector2(i, 0) } });

            client.Step();
        }

        dispatcher.OnDestroy();
        client.WaitUntil(() => server.Sessions.Single().Counters.Count >= Frames);
        // The limit is 60 * 4 / 3 = 80, so one request per movement, 120 in all, would fail.
        Assert.True(server.Sessions.Single().Counters.Count < Frames * 4 / 3); // the client sends a few pings too
    }
}
