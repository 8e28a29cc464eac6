/*
 * Chooses the clock source by connection type. Online, the ready event sets the time from the
 * server's timestamp and the measured ping; offline, joining a room resets the sync and switches
 * the time manager off.
 */
using Grimtread.Model.Messages;
using Vek.Cloud.Client;
using Vek.Cloud.Client.TimeSync;
using Vek.Core.Registry;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Synchronises the client's clock with the battle server, or with the process's own clock in an offline battle.</summary>
public sealed class TimeSyncManager : BaseManager<TimeSyncManager>
{
    public TimeSyncManager()
    {
        _ = new NetworkEventObserver<ReadyForBattleEvent>(OnReadyForBattle);
        CloudEngine.Instance.Events.OnRoomJoined += OnRoomJoined;
        CloudEngine.Instance.Events.OnRoomLeft += OnRoomLeft;
    }

    /// <summary>
    /// Read afresh on each call, as the connection can change between battles. No connection config
    /// counts as online.
    /// </summary>
    private static bool IsOffline => NetworkEngine.Instance.ConnectionConfig?.Protocol == ConnectionProtocol.Offline;

    private static void OnReadyForBattle(ReadyForBattleEvent e)
    {
        if (!IsOffline)
            TimeInfo.SyncTime(e.CurrentTimestamp.Value, PingManager.Instance.Ping);
    }

    private static void OnRoomJoined(IRoom room)
    {
        if (IsOffline)
            TimeInfo.ResetTimeSync(hard: true);
        TimeManager.Instance.IsEnabled = !IsOffline;
    }

    /// <summary>
    /// Undoes the switch-off of an offline battle, so that the next room starts with the manager
    /// enabled.
    /// </summary>
    private static void OnRoomLeft() => TimeManager.Instance.IsEnabled = true;
}
