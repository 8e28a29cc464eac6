/*
 * Turns the lobby server's join and leave events into changes of a single Group object and into
 * group callbacks. Group is set from the hero's join until the hero leaves or the connection
 * drops, and LobbyServerManager reads it to tell whether the hero is in a group. Player records
 * pass through PlayerStorage first, so the group and the storage share one object for each
 * identifier.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages.Lobby;
using Vek.Core.Logging;
using Vek.Network.Client;

namespace Vek.Cloud.Client.LobbyServer;

/// <summary>Follows the lobby server's group events and holds the hero's group.</summary>
internal sealed class LobbyServerObserver
{
    public LobbyServerObserver()
    {
        _ = new NetworkEventObserver<HeroJoinedGroupEvent>(OnHeroJoined);
        _ = new NetworkEventObserver<HeroLeftGroupEvent>(OnHeroLeft);
        _ = new NetworkEventObserver<PlayerJoinedGroupEvent>(OnPlayerJoined);
        _ = new NetworkEventObserver<PlayerLeftGroupEvent>(OnPlayerLeft);
        NetworkEngine.Instance.OnSetStatus += OnSetStatus;
    }

    public Group? Group { get; private set; }

    private void OnHeroJoined(HeroJoinedGroupEvent e)
    {
        if (Group != null)
        {
            Log.Info("Hero joined group event receieved, but group object != null, something went wrong");
            CallbackManager.Instance.OnGroupLeft();
        }

        Group = new Group(e.GroupInfo);
        CallbackManager.Instance.OnGroupJoined(Group);
    }

    private void OnHeroLeft(HeroLeftGroupEvent e)
    {
        // The callback comes first, while Group and its players are still in place for the
        // handlers. Clearing the storage then sets the other players offline, which raises their
        // OnDisconnected.
        CallbackManager.Instance.OnGroupLeft();
        PlayerStorage.Instance.Clear(exceptHero: true);
        if (Group == null)
            Log.Info("Hero left group event receieved, but group object already == null, something went wrong");

        Group?.Destroyed = true;
        Group = null;
    }

    private void OnPlayerJoined(PlayerJoinedGroupEvent e)
    {
        var player = PlayerStorage.Instance.OnPlayerInfoReceived(e.Player);
        Group?.AddPlayer(player);
    }

    private void OnPlayerLeft(PlayerLeftGroupEvent e)
    {
        // For the hero, the storage keeps the player but still returns it, so it leaves the
        // group's list too. An unknown identifier gives null and is ignored.
        if (PlayerStorage.Instance.OnPlayerLostReceived(e.Player) is { } player)
            Group?.RemovePlayer(player);
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected || Group == null)
            return;

        // PlayerStorage isn't cleared here: LobbyServerManager subscribes later and does so in its
        // own handler, after this one.
        CallbackManager.Instance.OnGroupLeft();
        Group = null;
    }
}
