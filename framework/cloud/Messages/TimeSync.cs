/*
 * Delivers the server's time in two ways: in the response to a request that has no fields of its
 * own, or in an event that needs no request.
 */
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

public sealed class TimeSyncRequest() : NetworkRequest<TimeSyncRequest>(RequestCode.TimeSync);

public sealed class TimeSyncResponse() : NetworkResponse<TimeSyncResponse>(RequestCode.TimeSync)
{
    public readonly TimestampParam ServerTimestamp = new();
}

/// <summary>Pushes the server's time. Sent unreliably, because a resent timestamp would be stale.</summary>
public sealed class TimeSyncEvent : NetworkEvent<TimeSyncEvent>
{
    public readonly TimestampParam ServerTimestamp = new();

    public TimeSyncEvent()
        : base(EventCode.TimeSync)
    {
        IsReliable = false;
        // A receiver can't assume that the last event to arrive holds the latest time.
        IsOrdered = false;
    }
}
