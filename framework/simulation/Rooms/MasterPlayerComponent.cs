using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Elects the room's master player, who alone may change the room and whose client runs the bots. Re-elects whenever a player joins or
/// leaves.
/// </summary>
public sealed class MasterPlayerComponent : IContextComponent
{
    private RoomContext _roomContext = null!;

    /// <summary>Selects the master. Returns null if no player is suitable.</summary>
    public delegate Actor? ChooseMaster(IReadOnlyList<Actor> players);

    /// <summary>Overrides the default rule of electing the player with the lowest ping.</summary>
    public ChooseMaster? CustomChooseMasterHandler { get; set; }

    public Actor? Master { get; private set; }

    public IReadOnlyList<Actor> AvailablePlayers => _roomContext.PlayersComponent.Players;

    public void Init(BaseContext context) => _roomContext = (RoomContext)context;

    public void FillRoomParam(RoomParam roomParam) => Master?.FillPlayerParam(roomParam.MasterPlayer);

    /// <summary>Checks whether a peer is the master. True for every peer while there is no master.</summary>
    public bool IsPeerMaster(IClientPeer peer) => Master == null || Master.Peer == peer;

    /// <summary>Re-elects the master and broadcasts the result if it changed.</summary>
    public void ReselectMasterPlayer()
    {
        if (ProcessReselectMasterPlayer())
            BroadcastMasterChangedEvent();
    }

    [RequestHandler(RequestCode.Battle.ChangeMasterPlayer, IsRateLimited = true)]
    public INetworkResponse? OnChangeMasterRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info($"PeerId = {peer.PeerId} requested change master player");
        var playerId = ((ChangeMasterPlayerRequest)request).PlayerId.Value;
        if (!IsPeerMaster(peer))
        {
            peer.SendError(Cloud.ErrorCode.NotMaster);
        }
        else if (playerId == 0)
        {
            Master = null;
            ReselectMasterPlayer();
        }
        else if (AvailablePlayers.FirstOrDefault(player => player.PlayerId == playerId) is { } chosen)
        {
            Master = chosen;
            BroadcastMasterChangedEvent();
        }

        return NetworkOperationFactory.CreateResponse(request);
    }

    private static Actor? ChooseMasterByPing(IReadOnlyList<Actor> players) =>
        players.Where(player => player.Ping != 0).MinBy(player => player.Ping);

    private void BroadcastMasterChangedEvent()
    {
        if (Master == null)
            return;

        var notification = NetworkPool.GetOperation<MasterPlayerChangedEvent>();
        Master.FillPlayerParam(notification.Player);
        _roomContext.Broadcast(notification);
    }

    /// <summary>Elects the master and returns true if it changed.</summary>
    private bool ProcessReselectMasterPlayer()
    {
        if (AvailablePlayers.Count == 0)
        {
            var hadMaster = Master != null;
            Master = null;
            Log.Info($"Room id = {_roomContext.RoomId} {(hadMaster ? "reset master player" : "can not select master player")}, count == 0");
            return hadMaster;
        }

        if (Master != null && !AvailablePlayers.Contains(Master))
            Master = null;

        var previous = Master;
        Master = (CustomChooseMasterHandler ?? ChooseMasterByPing)(AvailablePlayers) ?? AvailablePlayers[0];
        Log.Info($"Room id = {_roomContext.RoomId} elected best player as master");
        return Master != previous;
    }
}
