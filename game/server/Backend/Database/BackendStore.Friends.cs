using System.Data.Common;
using Dapper;
using Grimtread.Model.Social;

namespace Grimtread.Server.Backend.Database;

// A friendship or an invitation is two rows, one for each side.
public partial class BackendStore
{
    /// <summary>
    /// The SQL condition for the records that count against a user's limit. Invitations received don't: strangers could fill the list.
    /// </summary>
    private const string IsOwn = "(initiator_id = @userId OR relationship = @Friends)";

    private const int Friends = (int)FriendRelationship.Friends;

    /// <summary>
    /// The user's friends and invitations, oldest first, without statuses. When there are more than <paramref name="maxRecords"/>, the
    /// oldest invitations received are left out.
    /// </summary>
    public List<Friend> GetFriends(int userId, int maxRecords) => Read(db => db.Query<Friend>(
        $"""
        SELECT friend_id AS FriendUserId, initiator_id AS InitiatorUserId, name AS FriendName, relationship, since AS RelationshipTime
        FROM friends JOIN profiles ON profiles.user_id = friend_id
        WHERE friends.user_id = @userId
        ORDER BY CASE WHEN {IsOwn} THEN 0 ELSE 1 END, since DESC, friend_id DESC
        LIMIT @maxRecords
        """,
        new { userId, Friends, maxRecords }).OrderBy(friend => friend.RelationshipTime).ThenBy(friend => friend.FriendUserId).ToList());

    /// <summary>The user's record of this friend or invitation, without a status, or null.</summary>
    public Friend? FindFriend(int userId, int friendId) => Read(db => db.QuerySingleOrDefault<Friend>(
        """
        SELECT friend_id AS FriendUserId, initiator_id AS InitiatorUserId, name AS FriendName, relationship, since AS RelationshipTime
        FROM friends JOIN profiles ON profiles.user_id = friend_id
        WHERE friends.user_id = @userId AND friend_id = @friendId
        """,
        new { userId, friendId }));

    /// <summary>
    /// Records an invitation, unless the two users have a record already. Returns false when a user is unknown or the initiator would have
    /// more than <paramref name="maxRecords"/> friends and invitations sent.
    /// </summary>
    public bool InviteFriend(int initiatorId, int acceptorId, int maxRecords) => Write(db =>
    {
        if (initiatorId == acceptorId || !HasProfile(db, initiatorId) || !HasProfile(db, acceptorId)
            || CountOwnRecords(db, initiatorId, acceptorId) >= maxRecords)
            return false;
        db.Execute(
            """
            INSERT INTO friends
            VALUES (@initiatorId, @acceptorId, @initiatorId, @pending, @Now), (@acceptorId, @initiatorId, @initiatorId, @pending, @Now)
            ON CONFLICT DO NOTHING
            """,
            new { initiatorId, acceptorId, pending = (int)FriendRelationship.Pending, Now });
        return true;
    });

    /// <summary>
    /// Turns the two users' invitation into a friendship. Its sender may do that too, for an invitation link, but only while the other user
    /// has half of the list free. Returns false when they have no record, or one of them has no room.
    /// </summary>
    public bool AcceptFriend(int userId, int friendId, int maxRecords) => Write(db =>
    {
        var initiatorId = db.ExecuteScalar<int?>(
            "SELECT initiator_id FROM friends WHERE user_id = @userId AND friend_id = @friendId", new { userId, friendId });
        if (initiatorId == null || CountOwnRecords(db, userId, friendId) >= maxRecords
            || CountOwnRecords(db, friendId, userId) >= (initiatorId == userId ? (maxRecords + 1) / 2 : maxRecords))
            return false;
        db.Execute(
            """
            UPDATE friends SET since = CASE WHEN relationship = @Friends THEN since ELSE @Now END, relationship = @Friends
            WHERE (user_id = @userId AND friend_id = @friendId) OR (user_id = @friendId AND friend_id = @userId)
            """,
            new { userId, friendId, Friends, Now });
        return true;
    });

    public bool DeleteFriend(int userId, int friendId) => Write(db => db.Execute(
        "DELETE FROM friends WHERE (user_id = @userId AND friend_id = @friendId) OR (user_id = @friendId AND friend_id = @userId)",
        new { userId, friendId }) > 0);

    /// <summary>Counts the user's friends and invitations sent, without the record of <paramref name="friendId"/>.</summary>
    private static long CountOwnRecords(DbConnection db, int userId, int friendId) => db.ExecuteScalar<long>(
        $"SELECT COUNT(*) FROM friends WHERE user_id = @userId AND friend_id <> @friendId AND {IsOwn}", new { userId, friendId, Friends });
}
