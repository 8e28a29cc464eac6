using Grimtread.Model.Social;

namespace Grimtread.Client.Social.Friends;

/// <summary>A provider of the player's friend list.</summary>
public interface IFriendManager
{
    event Action<IReadOnlyList<Friend>>? OnFriendListChanged;

    event Action<bool>? OnAvailabilityChanged;

    /// <summary>True while the friend service can be reached.</summary>
    bool IsAvailable { get; }

    /// <summary>A copy of the list, pending invitations included.</summary>
    List<Friend> Friends { get; }

    void UpdateList();

    /// <summary>Invites a user. The callback receives whether the server agreed; the list changes with the server's event.</summary>
    void AddFriend(int friendUserId, Action<bool>? callback);

    /// <summary>Accepts an invitation. The callback receives whether the server agreed; the list changes with the server's event.</summary>
    void AcceptFriend(int friendUserId, Action<bool>? callback);

    void RemoveFriend(Friend friend);

    /// <summary>True for friends and for pending invitations in either direction.</summary>
    bool HaveFriend(int userId);
}
