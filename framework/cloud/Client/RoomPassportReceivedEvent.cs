using Vek.Cloud.Rooms;
using Vek.Core.Events;

namespace Vek.Cloud.Client;

/// <summary>The passport of the next battle is known. From a lobby server, the connection chain follows it into battle.</summary>
public sealed class RoomPassportReceivedEvent(RoomPassport passport) : Event
{
    public RoomPassport Passport { get; } = passport;
}
