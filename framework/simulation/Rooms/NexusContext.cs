/*
 * Assembles the components that serve a player before a room does: authentication, time
 * synchronization, joining a room and kicking out after a timeout. The handlers here only log
 * peers that come and go.
 */
using Vek.Cloud;
using Vek.Cloud.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Server;

namespace Vek.Simulation.Rooms;

/// <summary>A battle server's entry context, where players authenticate and present their passports.</summary>
public sealed class NexusContext(ContextStorage storage) : BaseContext(storage), INexusContext
{
    public AuthComponent AuthComponent { get; } = new();

    public TimeSyncComponent TimeSyncComponent { get; } = new();

    /// <summary>
    /// The lambda's storage parameter hides the constructor's, so a new room uses the storage that
    /// JoinRoomComponent passes in.
    /// </summary>
    public JoinRoomComponent JoinRoomComponent { get; } = new((passport, storage) => new RoomContext(passport, storage));

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutBattleTimeout);

    [OnPeerJoinedHandler]
    public void OnJoined(IClientPeer peer, object[]? data) => Log.Info("nexus context :: player joined peerId = " + peer.PeerId);

    [OnPeerLeftHandler]
    public void OnLeft(IClientPeer peer) => Log.Info("nexus context :: player left peerId = " + peer.PeerId);
}
