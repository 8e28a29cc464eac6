using Dapper;
using Grimtread.Model.Social;

namespace Grimtread.Server.Backend.Database;

// A friendship or an invitation is two rows, one for each side.
public partial class BackendStore
{
    /// <summary>The user's friends and invitations, oldest first, without statuses.</summary>
    public List<Friend> GetFriends(int userId) => Read(db => db.Query<Friend>(
        """
        SELECT friend_id AS FriendUserId, initiator_id AS InitiatorUserId, name AS FriendName, relationship, since AS RelationshipTime
        FROM friends JOIN profiles ON profiles.user_id = friend_id
        WHERE friends.user_id = @userId
        ORDER BY since, friend_id
        """,
        new { userId }).AsList());

    /// <summary>
    /// Records an invitation, unless the two users have a record already. Returns false when a user is unknown or would have more than
    /// <paramref name="maxRecords"/> friends and invitations.
    /// </summary>
    public bool InviteFriend(int initiatorId, int acceptorId, int maxRecords) => Write(db =>
    {
        var pair = new { initiatorId, acceptorId, pending = (int)FriendRelationship.Pending, Now };
        if (initiatorId == acceptorId || !CanAdd(initiatorId, acceptorId) || !CanAdd(acceptorId, initiatorId))
            return false;
        db.Execute(
            """
            INSERT INTO friends
            VALUES (@initiatorId, @acceptorId, @initiatorId, @pending, @Now), (@acceptorId, @initiatorId, @initiatorId, @pending, @Now)
            ON CONFLICT DO NOTHING
            """,
            pair);
        return true;

        bool CanAdd(int userId, int friendId) => HasProfile(db, userId) && maxRecords > db.ExecuteScalar<long>(
            "SELECT COUNT(*) FROM friends WHERE user_id = @userId AND friend_id <> @friendId", new { userId, friendId });
    });

    /// <summary>
    /// Turns the two users' invitation into a friendship, whichever of them sent it. Returns false when they have no record.
    /// </summary>
    public bool AcceptFriend(int userId, int friendId) => Write(db => db.Execute(
        """
        UPDATE friends SET since = CASE WHEN relationship = @friends THEN since ELSE @Now END, relationship = @friends
        WHERE (user_id = @userId AND friend_id = @friendId) OR (user_id = @friendId AND friend_id = @userId)
        """,
        new { userId, friendId, friends = (int)FriendRelationship.Friends, Now }) > 0);

    public bool DeleteFriend(int userId, int friendId) => Write(db => db.Execute(
        "DELETE FROM friends WHERE (user_id = @userId AND friend_id = @friendId) OR (user_id = @friendId AND friend_id = @userId)",
        new { userId, friendId }) > 0);
}
