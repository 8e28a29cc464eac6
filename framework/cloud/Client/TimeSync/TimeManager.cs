using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Vek.Cloud.Client.TimeSync;

/// <summary>Keeps <see cref="TimeInfo.GlobalTimestamp"/> close to the clock of the connected server.</summary>
public sealed class TimeManager : BaseManager<TimeManager>
{
    private readonly TimeSyncHandler _timeSyncHandler = new();

    public TimeManager()
    {
        _ = new TimingUpdate(OnUpdate, instantStart: true);
        _ = new NetworkEventObserver<TimeSyncEvent>(OnTimeSyncEvent);

        var events = CloudEvents.Instance;
        events.OnGameServerAuthorized += _ => _timeSyncHandler.ApplyFastSync();
        events.OnRoomJoined += _ => TimeInfo.ResetTimeSync(hard: true);
        events.OnGroupJoined += _ => TimeInfo.ResetTimeSync(hard: true);
    }

    /// <summary>Whether the clock is synchronised. Off while the server runs in this process and so shares the client's clock.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>The server clock in Unix milliseconds.</summary>
    public long GlobalTimestamp => TimeInfo.GlobalTimestamp;

    private void OnUpdate(int deltaTimeInMs)
    {
        if (IsEnabled)
            _timeSyncHandler.OnUpdate();
    }

    private void OnTimeSyncEvent(TimeSyncEvent e)
    {
        if (IsEnabled)
            _timeSyncHandler.SyncTime(e.ServerTimestamp.Value);
    }
}
