using Vek.Cloud.Rooms;
using Vek.Core.Events;

namespace Vek.Cloud.Client.GameServer;

/// <summary>
/// Raised when the passport of the next battle is known. On a lobby server, the connection chain then moves on to its battle server.
/// </summary>
public sealed class RoomPassportReceivedEvent(RoomPassport passport) : Event
{
    public RoomPassport Passport { get; } = passport;
}
