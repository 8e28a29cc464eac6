using Vek.Cloud.Rooms;
using Vek.Network.Server;

namespace Vek.Cloud.Game;

/// <summary>A battle room, as far as its entrance must know it. Any thread.</summary>
public interface IBattleRoom : IContext
{
    /// <summary>For whom the room was opened: everybody with an equal one belongs here.</summary>
    RoomPassport Passport { get; }

    /// <summary>There is a free place, those counted who are on their way.</summary>
    bool CanJoin { get; }

    int PeersAmount { get; }

    /// <summary>Who is here and who is on the way.</summary>
    IReadOnlyList<IClientPeer> GetAllPeers();

    /// <inheritdoc cref="Server.BaseContext.Launch"/>
    void Launch();

    void ReserveSlot(IClientPeer peer);

    /// <summary>The peer will not come.</summary>
    void ReleaseSlot(IClientPeer peer);
}
