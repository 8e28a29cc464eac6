/*
 * Keeps a group's list of joined actors in step with the peers that enter and leave its context,
 * and notifies the clients. A joining peer gets a snapshot of the whole group, while the others
 * get only the newcomer. When the last actor leaves, the group is asked to destroy itself. Init
 * must run first, because the handlers reach the group through the field it sets.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Lobby;

/// <summary>Tracks a group's members and notifies them when players join or leave.</summary>
public sealed class GroupPlayersComponent : IContextComponent
{
    private GroupContext _groupContext = null!;

    /// <summary>
    /// Leaves out reserved slots, which the group's PlayersCount includes: two joined players and
    /// one still arriving give 2 here and 3 there.
    /// </summary>
    public List<Actor> Players { get; } = [];

    public void Init(BaseContext context) => _groupContext = (GroupContext)context;

    public void FillGroupParam(GroupParam group)
    {
        group.Id.Value = _groupContext.GroupId;
        group.GroupName.Value = _groupContext.GroupName;
        group.CreatedTimestamp.Value = _groupContext.CreatedTimestamp;
        group.GroupConfig.Value = (GroupConfig)_groupContext.CreationOptions.Config;
        group.Filter.Value = (DataTable)_groupContext.CreationOptions.Filter;
        group.Properties.Value = (DataTable)_groupContext.CreationOptions.Properties;
        foreach (var player in Players)
        {
            var param = NetworkPool.GetParam<PlayerParam>();
            player.FillPlayerParam(param);
            group.Players.Add(param);
        }
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        if (peer.GetActor() is not { } actor)
            return;

        // Must precede FillGroupParam, so that the newcomer is in the player list of its own
        // welcome event.
        Players.Add(actor);

        var welcome = NetworkPool.GetOperation<HeroJoinedGroupEvent>();
        FillGroupParam(welcome.GroupInfo);
        peer.Send(welcome);

        var notification = NetworkPool.GetOperation<PlayerJoinedGroupEvent>();
        actor.FillPlayerParam(notification.Player);
        _groupContext.Broadcast(notification, except: peer);
        Log.Info($"Player joined group id = {_groupContext.GroupId} peerId = {peer.PeerId} total = {Players.Count}");
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (peer.GetActor() is not { } actor)
            return;

        Players.FastRemove(actor);
        Log.Info($"Player left group id = {_groupContext.GroupId} peerId = {peer.PeerId}, players in room = {Players.Count}");
        peer.Send(NetworkPool.GetOperation<HeroLeftGroupEvent>());

        var notification = NetworkPool.GetOperation<PlayerLeftGroupEvent>();
        actor.FillPlayerParam(notification.Player);
        _groupContext.Broadcast(notification, except: peer);
        if (Players.Count > 0)
            return;

        // Destroy does nothing to a group that still has reserved slots, so a player who is on the
        // way in keeps it alive.
        Log.Info($"Group id = {_groupContext.GroupId} destoyed, because players == 0");
        _groupContext.Destroy();
    }

    [RequestHandler(RequestCode.Lobby.LeaveGroup)]
    public INetworkResponse? OnLeaveRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("Leave group request received from peedId = " + peer.PeerId);
        var nexus = _groupContext.ContextStorage!.GetAnyContext<NexusContext>();
        // Only starts the move to the other context. The actor stays in Players until OnPeerLeft
        // runs, and the response doesn't tell whether the move succeeded.
        nexus?.Join(peer, () => peer.Disconnect(DisconnectCode.Undefined), null);
        return NetworkOperationFactory.CreateResponse(request);
    }
}
