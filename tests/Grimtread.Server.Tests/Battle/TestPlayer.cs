/*
 * Carries messages between a test and the server in memory. Send packs a server message into the
 * batch, whose output Receive decodes into Received, where tests look it up by type. Request goes
 * the other way and calls the handler of the current context directly, without serializing.
 */
using Vek.Cloud.Players;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Network.Transport;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Grimtread.Server.Tests.Battle;

/// <summary>An authenticated client without a socket. It receives every message through the wire format and confirms the world.</summary>
internal sealed class TestPlayer : FakePeer
{
    private readonly OperationBatch _wire;

    public TestPlayer(int userId, int sessionId)
    {
        UserId = userId;
        PeerData = new Actor(userId, "player " + userId, sessionId) { Peer = this };
        _wire = new OperationBatch((data, _, _) => Receive(data.ToArray()));
    }

    public int UserId { get; }

    public bool ConfirmsWorld { get; set; } = true;

    public List<INetworkOperation> Received { get; } = [];

    public List<T> All<T>() => [.. Received.OfType<T>()];

    public T Last<T>() => Received.OfType<T>().Last();

    public void Request<T>(Action<T>? fill = null)
        where T : INetworkRequest, new()
    {
        var request = new T { TemporaryIdentifier = 1 };
        fill?.Invoke(request);
        // With no context the request is dropped without an error.
        Context?.HandleRequest(request, this, null);
    }

    public override void Send(INetworkOperation operation) => Assert.True(_wire.Send(operation));

    private void Receive(byte[] data)
    {
        var reader = DataReader.GetBinaryReader(data);
        // One block of bytes may hold several operations.
        while (!reader.IsEndOfData)
        {
            var operation = NetworkOperationFactory.Deserialize(reader);
            Assert.NotNull(operation);
            Received.Add(operation);
            // The confirmation goes out while the event is being received, so ConfirmsWorld has to
            // be cleared before the player asks to join.
            if (operation is BattleConfigurationEvent && ConfirmsWorld)
                Request<ConfirmConfigRequest>();
        }
    }
}
