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
/// Has one of the players be the room's master: only the master may change the room, and the master's client plays the bots. Elected anew
/// whenever somebody comes or goes.
/// </summary>
public sealed class MasterPlayerComponent : IContextComponent
{
    private RoomContext _roomContext = null!;

    /// <summary>None for a list without a suitable player.</summary>
    public delegate Actor? ChooseMaster(IReadOnlyList<Actor> players);

    /// <summary>The game's rule in place of the smallest ping.</summary>
    public ChooseMaster? CustomChooseMasterHandler { get; set; }

    public Actor? Master { get; private set; }

    public IReadOnlyList<Actor> AvailablePlayers => _roomContext.PlayersComponent.Players;

    public void Init(BaseContext context) => _roomContext = (RoomContext)context;

    public void FillRoomParam(RoomParam roomParam) => Master?.FillPlayerParam(roomParam.MasterPlayer);

    /// <summary>Without a master everybody may do what the master may.</summary>
    public bool IsPeerMaster(IClientPeer peer) => Master == null || Master.Peer == peer;

    /// <summary>Elects the master anew; everybody hears of a new one.</summary>
    public void ReselectMasterPlayer()
    {
        if (ProcessReselectMasterPlayer())
            BroadcastMasterChangedEvent();
    }

    [RequestHandler(RequestCode.Battle.ChangeMasterPlayer)]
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

        var news = NetworkPool.GetOperation<MasterPlayerChangedEvent>();
        Master.FillPlayerParam(news.Player);
        _roomContext.Broadcast(news);
    }

    /// <summary>Whether there is another master now, or none any more.</summary>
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
