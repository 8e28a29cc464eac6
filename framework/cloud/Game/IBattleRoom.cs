using Vek.Cloud.Rooms;
using Vek.Network.Server;

namespace Vek.Cloud.Game;

/// <summary>The view of a battle room that <see cref="JoinRoomComponent"/> needs. Thread-safe.</summary>
public interface IBattleRoom : IContext
{
    /// <summary>The passport that the room was created for. Players with an equal passport join this room.</summary>
    RoomPassport Passport { get; }

    /// <summary>True if a slot is free, counting reserved slots as taken.</summary>
    bool CanJoin { get; }

    int PeersAmount { get; }

    /// <summary>Returns the joined peers and those with a reserved slot.</summary>
    IReadOnlyList<IClientPeer> GetAllPeers();

    /// <inheritdoc cref="Server.BaseContext.Launch"/>
    void Launch();

    void ReserveSlot(IClientPeer peer);

    /// <summary>Cancels a peer's slot reservation.</summary>
    void ReleaseSlot(IClientPeer peer);
}
