/*
 * Turns battle server events and status changes into the life of one Room object. A join event
 * creates it, a leave event or a disconnect drops it, and the events in between update its info,
 * master and players. The constructor makes the subscriptions and starts the periodic update
 * through which the room sends pending property changes.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages.Game;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Network.Client;

namespace Vek.Cloud.Client.GameServer;

/// <summary>Follows the battle server's room events and holds the hero's room.</summary>
internal sealed class GameServerObserver
{
    public GameServerObserver()
    {
        _ = new TimingUpdate(_ => Room?.Update(), instantStart: true);
        _ = new NetworkEventObserver<HeroJoinedRoomEvent>(OnHeroJoined);
        _ = new NetworkEventObserver<HeroLeftRoomEvent>(OnHeroLeft);
        _ = new NetworkEventObserver<PlayerJoinedRoomEvent>(OnPlayerJoined);
        _ = new NetworkEventObserver<PlayerLeftRoomEvent>(OnPlayerLeft);
        _ = new NetworkEventObserver<RoomInfoChangedEvent>(e => Room?.UpdateInfo(e.Param, fireEvent: true));
        _ = new NetworkEventObserver<MasterPlayerChangedEvent>(e => Room?.UpdateMasterPlayer(e.Player));
        NetworkEngine.Instance.OnSetStatus += OnSetStatus;
    }

    public Room? Room { get; private set; }

    private void OnHeroJoined(HeroJoinedRoomEvent e)
    {
        // A join while a room is still held reports that room as left first, so listeners get a
        // leave before the next join.
        if (Room != null)
        {
            Log.Info("Hero joined room event receieved, but room object != null, something went wrong");
            CallbackManager.Instance.OnRoomLeft();
        }

        Room = new Room(e.RoomInfo);
        CallbackManager.Instance.OnRoomJoined(Room);
    }

    private void OnHeroLeft(HeroLeftRoomEvent e)
    {
        // Called while Room is still set and before the storage is cleared of the other players.
        CallbackManager.Instance.OnRoomLeft();
        PlayerStorage.Instance.Clear(exceptHero: true);
        if (Room == null)
            Log.Info("Hero left room event receieved, but room object already == null, something went wrong");

        Room?.Destroyed = true;
        Room = null;
    }

    private void OnPlayerJoined(PlayerJoinedRoomEvent e)
    {
        // The storage takes in the player even when there is no room to add it to.
        var player = PlayerStorage.Instance.OnPlayerInfoReceived(e.Player);
        Room?.AddPlayer(player);
    }

    private void OnPlayerLeft(PlayerLeftRoomEvent e)
    {
        if (PlayerStorage.Instance.OnPlayerLostReceived(e.Player) is { } player)
            Room?.RemovePlayer(player);
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected || Room == null)
            return;

        // Unlike a confirmed leave, a disconnect doesn't set Destroyed. Storage is left to
        // GameServerManager, whose own status handler runs after this one.
        CallbackManager.Instance.OnRoomLeft();
        Room = null;
    }
}
