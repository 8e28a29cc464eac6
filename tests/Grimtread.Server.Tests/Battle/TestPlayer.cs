using Vek.Cloud.Players;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;
using Vek.Network.Transport;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

/// <summary>An authenticated client without a socket. It receives every message through the wire format and confirms the world.</summary>
internal sealed class TestPlayer : IClientPeer
{
    private static int _lastPeerId;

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

    public byte? DisconnectCode { get; private set; }

    public int PeerId { get; } = ++_lastPeerId;

    public IPeerData? PeerData { get; set; }

    public long LastReceivedDataTimestamp => TimeInfo.LocalTimestamp;

    public long LastSendedDataTimestamp => 0;

    public bool Destroying => DisconnectCode != null;

    public IContext? Context { get; set; }

    public List<T> All<T>() => [.. Received.OfType<T>()];

    public T Last<T>() => Received.OfType<T>().Last();

    public void Request<T>(Action<T>? fill = null)
        where T : INetworkRequest, new()
    {
        var request = new T { TemporaryIdentifier = 1 };
        fill?.Invoke(request);
        Context?.HandleRequest(request, this, null);
    }

    public void Send(INetworkOperation operation) => Assert.True(_wire.Send(operation));

    public void Disconnect(byte code)
    {
        if (Destroying)
            return;

        DisconnectCode = code;
        Context?.OnDisconnect(this);
    }

    public bool OnStartSwitchingContext() => true;

    public void OnFinishSwitchingContext()
    {
    }

    public void SetReady()
    {
    }

    public void OnStartHandleRequest()
    {
    }

    public void OnEndHandleRequest()
    {
    }

    public void SetEncryption(string key)
    {
    }

    private void Receive(byte[] data)
    {
        var reader = DataReader.GetBinaryReader(data);
        while (!reader.IsEndOfData)
        {
            var operation = NetworkOperationFactory.Deserialize(reader);
            Assert.NotNull(operation);
            Received.Add(operation);
            if (operation is BattleConfigurationEvent && ConfirmsWorld)
                Request<ConfirmConfigRequest>();
        }
    }
}
