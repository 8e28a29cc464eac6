using Grimtread.Model.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Popups;

/// <summary>Queues popup notices for each player, to be delivered together in one event.</summary>
public sealed class PopupEventsComponent : IContextComponent
{
    private readonly Dictionary<int, List<UniversalParam>> _peersPopupsEvents = [];

    public void Init(BaseContext context)
    {
    }

    /// <summary>Queues a notice for the peer. Notices beyond what one event can hold are dropped.</summary>
    public void AddPeerPopupEvent(int peerId, UniversalParam param)
    {
        if (!_peersPopupsEvents.TryGetValue(peerId, out var popups))
            _peersPopupsEvents.Add(peerId, popups = []);
        if (popups.Count < byte.MaxValue)
            popups.Add(param);
    }

    /// <summary>Sends the queued notices, even if the queue is empty.</summary>
    public void UpdatePopupEvents(IClientPeer peer)
    {
        var popupsEvent = new ShowPopupsEvent();
        if (_peersPopupsEvents.Remove(peer.PeerId, out var popups))
            popupsEvent.PopupsToShow.Add(popups);
        peer.Send(popupsEvent);
    }

    [AuthHandler]
    public void OnAuthHandler(IClientPeer peer) => _peersPopupsEvents.Remove(peer.PeerId);

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _peersPopupsEvents.Remove(peer.PeerId);
}
