using Vek.Cloud.Client;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Settings;
using Vek.Network;

namespace Vek.Cloud.Tests.Client;

/// <summary>An in-process server that lets the client into a room at once, except for the operations that it is set to ignore.</summary>
internal sealed class FakeServer : IOfflineServerPeer, IDisposable
{
    public const int HeroId = 5;

    public static readonly ConnectionConfig Address = new("local", 1, ConnectionProtocol.Offline);

    public FakeServer() => OfflineBridge.CreateServerPeer += CreatePeer;

    public static CloudSettings AsLobby => CloudSettings.DirectlyLobbyServer(Address, null, null, 0);

    public static CloudSettings AsBattleServer => CloudSettings.DirectlyGameServer(Address, CreatePassport("room"), null);

    public Type? Ignored { get; set; }

    /// <summary>Called before the server responds to a ping.</summary>
    public Action? OnPing { get; set; }

    public List<INetworkOperation> Received { get; } = [];

    public static RoomPassport CreatePassport(string room) => new("local", 0, 1, room, "token", true, new RoomCreationOptions());

    public void Send(INetworkOperation operation) => OfflineBridge.ServerSendOperation(operation);

    public void Drop() => OfflineBridge.ServerDisconnectClient(DisconnectCode.ContextTerminate);

    public void Receive(INetworkOperation operation)
    {
        Received.Add(operation);
        if (operation.GetType() == Ignored)
            return;

        if (operation is PingOperation)
            OnPing?.Invoke();

        if (operation is HandShakeOperation or PingOperation)
            Send(operation);
        else if (operation is AuthRequest)
            Send(new AuthEvent { PlayerId = { Value = HeroId } });
        else if (operation is JoinRoomRequest)
            Send(new HeroJoinedRoomEvent { RoomInfo = { Id = { Value = 1 } } });
    }

    public void Disconnect(byte code)
    {
    }

    public void Dispose() => OfflineBridge.CreateServerPeer -= CreatePeer;

    private IOfflineServerPeer CreatePeer(OfflineTransportPeer transport) => this;
}
