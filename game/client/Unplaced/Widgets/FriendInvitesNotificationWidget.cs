/*
 * Feeds a notification dot with the number of pending requests, recounting the friend list
 * whenever the widget is enabled or the friend manager reports a change. The subscription lasts
 * only while the widget is enabled.
 */
using Grimtread.Client.Social.Friends;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model.Social;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Counts the friend requests that other players have sent to the hero.</summary>
public sealed class FriendInvitesNotificationWidget : LobbyNotificationBaseWidget
{
    public required NotificationWidget Notification { get; init; }

    public override void UpdateNotification() => Notification.SetValue(
        FriendManager.Instance.Friends.Count(friend => friend.Relationship == FriendRelationship.Pending && !friend.IsOutcomingInvite()));

    protected override void OnEnabled()
    {
        // The base call recounts at once, which picks up changes that came while the widget was
        // disabled and not subscribed.
        base.OnEnabled();
        FriendManager.Instance.OnFriendListChanged += OnFriendListChanged;
    }

    protected override void OnDisabled() => FriendManager.Instance.OnFriendListChanged -= OnFriendListChanged;

    private void OnFriendListChanged(IReadOnlyList<Friend> friends) => UpdateNotification();
}
