using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Core.Time;
using static Vek.Cloud.Client.TimeSync.TimeSyncConfig;

namespace Vek.Cloud.Client.TimeSync;

/// <summary>
/// Turns the server's clock broadcasts into offset samples. A refresh request and a later broadcast form a round trip; half of it, less the
/// time spent on the server, is taken as the broadcast's delay.
/// </summary>
internal sealed class TimeSyncHandler
{
    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();
    private long? _pendingSendTimestamp;
    private RouteTimeData? _currentRoute;
    private RouteTimeData? _previousRoute;
    private float _sendRefreshRequestTimer;
    private int _fastSyncTries;

    /// <summary>The one-way delay used for the last sample, in milliseconds.</summary>
    public long CurrentPingTimestamp { get; private set; }

    private float SecondsSinceUpdate => _stopwatch.ElapsedMilliseconds / 1000f;

    /// <summary>Makes the next time-sync requests follow each other quickly, to correct the clock sooner.</summary>
    public void ApplyFastSync() => _fastSyncTries = 0;

    public void OnUpdate()
    {
        var elapsed = SecondsSinceUpdate;
        _stopwatch.Restart();
        if (elapsed > StallThreshold)
        {
            TimeInfo.ResetTimeSync(hard: false);
            _sendRefreshRequestTimer = 0;
        }

        if (!LobbyServerManager.Instance.IsAuthorized && !GameServerManager.Instance.IsAuthorized)
            return;

        _sendRefreshRequestTimer -= elapsed;
        if (_sendRefreshRequestTimer < 0)
            SendRefreshRequest();
    }

    /// <param name="serverTimestamp">The server's clock when it wrote the broadcast.</param>
    public void SyncTime(long serverTimestamp)
    {
        if (SecondsSinceUpdate > StallThreshold)
            return;

        CurrentPingTimestamp = GetRoundTripTime(serverTimestamp, TimeInfo.LocalTimestamp) / 2;
        TimeInfo.SyncTime(serverTimestamp, CurrentPingTimestamp);
        _sendRefreshRequestTimer = StandardRefreshRequestPeriod;
    }

    /// <summary>
    /// Returns the round-trip time in milliseconds, less the time spent on the server; 0 when no refresh preceded the broadcast.
    /// </summary>
    public long GetRoundTripTime(long serverSendTimestamp, long clientReceivedTimestamp)
    {
        var route = serverSendTimestamp < _currentRoute?.ServerReceivedTimestamp ? _previousRoute : _currentRoute;
        return route is var (clientSent, serverReceived)
            ? clientReceivedTimestamp - clientSent - (serverSendTimestamp - serverReceived)
            : 0;
    }

    private void SendRefreshRequest()
    {
        var isBurst = _fastSyncTries < FastSyncTriesMax;
        if (isBurst)
            _fastSyncTries++;

        _sendRefreshRequestTimer = isBurst ? FastSyncRefreshRequestPeriod : StandardRefreshRequestPeriod;
        _pendingSendTimestamp = TimeInfo.LocalTimestamp;

        var task = new TimeSyncTask();
        task.AddOnComplete(OnReceiveRefreshResponse);
        task.Launch();
    }

    private void OnReceiveRefreshResponse(TimeSyncTask task)
    {
        if (_pendingSendTimestamp is not { } sendTimestamp)
            return;

        _previousRoute = _currentRoute;
        _currentRoute = new RouteTimeData(sendTimestamp, task.TimestampWhenServerReceivedRefresh);
        _pendingSendTimestamp = null;
    }

    private readonly record struct RouteTimeData(long ClientSendTimestamp, long ServerReceivedTimestamp);
}
