using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Disconnects a player whose game went to the background and did not come back in time, so that a bot takes over.</summary>
public sealed class PlayerSleepComponent(RoomContext room) : RoomComponent(room)
{
    private readonly Dictionary<IClientPeer, IDisposable> _disconnectActions = [];
    private readonly long _sleepTimeout = (long)(GameConfigStorage.ConfigModel.Gameplay.SleepTimeout * 1000);

    [RequestHandler(BattleRequestCode.PlayerSleep)]
    public INetworkResponse? OnPlayerSleepRequest(INetworkRequest request, IClientPeer peer)
    {
        CancelDisconnect(peer);
        if (((PlayerSleepRequest)request).IsSleep.Value)
            _disconnectActions.Add(peer, Room.Schedule(() => peer.Disconnect(DisconnectCode.SleepTimeout), _sleepTimeout));

        return null;
    }

    [OnPeerLeftHandler]
    public void CancelDisconnect(IClientPeer peer)
    {
        if (_disconnectActions.Remove(peer, out var pending))
            pending.Dispose();
    }
}
