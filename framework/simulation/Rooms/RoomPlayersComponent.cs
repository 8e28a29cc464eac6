/*
 * Keeps the room's list of actors in step with peers joining and leaving. On a join the actor is
 * listed, the master is re-elected, the newcomer gets a full snapshot of the room, and the others
 * get a short notice; a leave runs the same way in reverse. A leave request only starts a move to
 * another context, and the list changes when the leave event arrives. A periodic check asks the
 * game whether the room should end.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Simulation.Rooms;

/// <summary>Tracks a room's players, notifies them of joins and leaves, and destroys the room when the game requests it.</summary>
public sealed class RoomPlayersComponent : IContextComponent
{
    private const int DestroyCheckPeriod = 5000;

    private readonly List<Actor> _players = [];
    private RoomContext _roomContext = null!;

    /// <summary>
    /// A live view of the list, not a copy: a join or leave during enumeration invalidates the
    /// enumerator.
    /// </summary>
    public IReadOnlyList<Actor> Players => _players;

    /// <summary>Returns whether the room should be destroyed. If null, the room is never destroyed automatically.</summary>
    public Func<RoomContext, bool>? NeedDestroyRoomHandler { get; set; }

    public void Init(BaseContext context) => _roomContext = (RoomContext)context;

    public void FillRoomParam(RoomParam roomParam)
    {
        // Appends without clearing, so the param must arrive with an empty player list or players
        // appear twice.
        foreach (var player in _players)
        {
            var param = NetworkPool.GetParam<PlayerParam>();
            player.FillPlayerParam(param);
            roomParam.Players.Add(param);
        }
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        // A peer without an actor is neither listed nor announced, and OnPeerLeft skips it
        // likewise.
        if (peer.GetActor() is not { } actor)
            return;

        _players.Add(actor);
        _roomContext.MasterPlayerComponent.ReselectMasterPlayer();

        // Filled after the add and the re-election, so the newcomer finds itself in the snapshot
        // along with the current master state.
        var welcome = NetworkPool.GetOperation<HeroJoinedRoomEvent>();
        _roomContext.InfoComponent.FillRoomParam(welcome.RoomInfo);
        _roomContext.MasterPlayerComponent.FillRoomParam(welcome.RoomInfo);
        FillRoomParam(welcome.RoomInfo);
        peer.Send(welcome);

        var notification = NetworkPool.GetOperation<PlayerJoinedRoomEvent>();
        actor.FillPlayerParam(notification.Player);
        _roomContext.Broadcast(notification, except: peer);
        Log.Info($"Player joined room id = {_roomContext.RoomId} peerId = {peer.PeerId} total = {_players.Count}");
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (peer.GetActor() is not { } actor)
        {
            Log.Info($"room :: not authorized peer id = {peer.PeerId} left the room id = {_roomContext.RoomId}");
            return;
        }

        // Removed before the re-election and the log line, so with three players the log shows 2.
        _players.FastRemove(actor);
        Log.Info($"Player left room id = {_roomContext.RoomId} peerId = {peer.PeerId}, players in room = {_players.Count}");
        _roomContext.MasterPlayerComponent.ReselectMasterPlayer();
        peer.Send(NetworkPool.GetOperation<HeroLeftRoomEvent>());

        var notification = NetworkPool.GetOperation<PlayerLeftRoomEvent>();
        actor.FillPlayerParam(notification.Player);
        _roomContext.Broadcast(notification, except: peer);
    }

    [RequestHandler(RequestCode.Battle.LeaveRoom)]
    public INetworkResponse? OnLeaveRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("Leave request received from peedId = " + peer.PeerId);
        var nexus = _roomContext.ContextStorage!.GetAnyContext<INexusContext>();
        nexus?.Join(peer, () => peer.Disconnect(DisconnectCode.Undefined), null);
        return NetworkOperationFactory.CreateResponse(request);
    }

    /// <summary>
    /// OnPeerLeft doesn't destroy the room, so even an empty one lasts until this check gets true
    /// from the handler.
    /// </summary>
    [UpdateHandler(DestroyCheckPeriod)]
    public void Update()
    {
        if (NeedDestroyRoomHandler?.Invoke(_roomContext) == true)
            _roomContext.Destroy();
    }
}
