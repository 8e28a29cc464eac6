/*
 * Drains the events that waiters have pushed and sends them to their peers every 200 ms, and once
 * a second sets the matchmaking type that the remote context reads. The type update checks the
 * settings and the service's usability first, then sends an availability request. An answer
 * switches to remote, and a lack of answers switches back to local. The timestamps carry this
 * state from one update to the next.
 */
using Grimtread.Model.MatchMaking;
using Grimtread.Server.Contracts;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Grimtread.Server.Matchmaking.Queues;

/// <summary>Sends the pending events to the clients, and chooses between local and remote matchmaking.</summary>
public sealed class MatchMakingTechContext(ContextStorage storage, IMatchMaking matchMaking) : BaseContext(storage)
{
    /// <summary>Milliseconds without an answer after which the service counts as unavailable.</summary>
    private const long ServiceAvailabilityThreshhold = 10_000;

    /// <summary>Milliseconds for which an unavailable service is not asked again.</summary>
    private const long ServiceUnavailabilitySleepTime = 60_000;

    private long _lastUpdateTimestamp;
    private long _lastResponseTimestamp;
    private long _nextProbeTimestamp;

    private static bool IsLocalPreferred => MatchMakingConfigStorage.ConfigModel.PreferredMatchMakingType == MatchMakingType.Local;

    [UpdateHandler(200)]
    internal void EventsUpdate() => matchMaking.PopEvents((peer, pendingEvent) =>
    {
        // The event has already left the queue, so one for a peer in destruction is dropped.
        if (!peer.Destroying)
            peer.Send(pendingEvent);
    });

    [UpdateHandler(1000)]
    internal void TypeUpdate()
    {
        if (IsLocalPreferred || !IsServiceUsable)
        {
            SwitchTo(MatchMakingType.Local, IsLocalPreferred ? "local based on settings" : "local case service become unutilizable");
            return;
        }

        var now = TimeInfo.GlobalTimestamp;
        // The early return above leaves the last update time old, so a local spell of over 5,000
        // ms also restarts the response clock here.
        if (now - _lastUpdateTimestamp > ServiceAvailabilityThreshhold / 2)
            _lastResponseTimestamp = now; // this server has stood still, and can't tell whether the service has, too

        _lastUpdateTimestamp = now;
        // With the last answer at 0 and updates each second, the update at 10,000 still passes,
        // the one at 11,000 switches to local, and requests resume after 71,000.
        if (matchMaking.CurrentMatchMakingType == MatchMakingType.Remote && now - _lastResponseTimestamp > ServiceAvailabilityThreshhold)
        {
            _nextProbeTimestamp = now + ServiceUnavailabilitySleepTime;
            SwitchTo(
                MatchMakingType.Local,
                $"local case service response threshold reached, will use local matchmaking for {ServiceUnavailabilitySleepTime} ms ");
        }

        if (now > _nextProbeTimestamp)
            SendServiceRequest(new ServiceAvailabilityRequest { Channel = new MatchMakingChannel() }, OnServiceAvailabilityResponse);
    }

    private void OnServiceAvailabilityResponse(IServiceResponse? response)
    {
        // The setting is read again because it may have changed while the request was under way. A
        // null response leaves the response clock running.
        if (response == null || IsLocalPreferred)
            return;
        SwitchTo(MatchMakingType.Remote, "remote case service returned availability response ");
        _lastResponseTimestamp = TimeInfo.GlobalTimestamp;
    }

    private void SwitchTo(MatchMakingType type, string description)
    {
        // Compared before the assignment, so that repeated calls with the same type log nothing.
        if (matchMaking.CurrentMatchMakingType != type)
            Log.Info("matchmaking :: switched to " + description);
        matchMaking.CurrentMatchMakingType = type;
    }
}
