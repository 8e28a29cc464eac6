using System.Data.Common;
using System.Security.Cryptography;
using System.Text;
using Dapper;
using Grimtread.Model.Battle;
using Grimtread.Server.Contracts;

namespace Grimtread.Server.Backend.Database;

// Profiles, their earlier versions, and the credentials that lead to them.
public partial class BackendStore
{
    private const int KeptVersions = 10;
    private const string Device = "device";
    private const string Google = "google";
    private const string Apple = "apple";
    private const string Facebook = "facebook";

    /// <summary>
    /// The SQL condition that accepts a save: it comes from the profile's current writer, or from a new one that loaded the current
    /// revision.
    /// </summary>
    private const string IsNewer = "user_id = @userId AND ((writer = @Writer AND revision < @Revision) OR revision = @Base)";

    public StoredProfile? FindProfile(int userId) => Read(db => db.QuerySingleOrDefault<StoredProfile>(
        "SELECT user_id AS UserId, name, document, revision, lobby_channel AS LobbyChannel FROM profiles WHERE user_id = @userId",
        new { userId }));

    /// <summary>Returns the user of the device, else of the first bound social id, else 0.</summary>
    public int FindUser(Credentials credentials) => Read(db => FindUser(db, credentials));

    /// <summary>
    /// Finds the user and binds the device, or creates a profile with all the credentials. Returns 0 when there are no credentials, or no
    /// user ids are left.
    /// </summary>
    public int FindOrCreateUser(Credentials credentials) => Write(db =>
    {
        var userId = FindUser(db, credentials);
        if (userId != 0)
        {
            Bind(db, userId, new Credentials(credentials.DeviceId));
            return userId;
        }

        if (credentials == new Credentials() || Advance(db, "user_id", 1) is not (<= OrvaneConfigurator.MaxUserId and var next))
            return 0;
        userId = (int)next;
        db.Execute("INSERT INTO profiles VALUES (@userId, @name, '{}', '', 0, '')", new { userId, name = "Player" + userId });
        Bind(db, userId, credentials);
        return userId;
    });

    /// <summary>
    /// Stores the document unless another login has saved in the meantime, and marks the stamp's battle results as applied. A login's first
    /// save keeps the version that it replaces. A repeated or overtaken save of the current writer succeeds without a change.
    /// </summary>
    public bool SaveProfile(int userId, string name, string document, SaveStamp stamp, string lobbyChannel) => Write(db =>
    {
        var row = new { userId, name, document, stamp.Writer, stamp.Base, stamp.Revision, lobbyChannel, Now };
        var hasNewVersion = db.Execute(
            $"""
            INSERT INTO profile_versions
            SELECT user_id, revision, document, @Now FROM profiles WHERE {IsNewer} AND writer <> @Writer AND document <> @document
            """,
            row) > 0;
        var isTaken = db.Execute(
            $"""
            UPDATE profiles SET name = @name, document = @document, writer = @Writer, revision = @Revision, lobby_channel = @lobbyChannel
            WHERE {IsNewer}
            """,
            row) > 0;
        if (!isTaken)
            return db.ExecuteScalar<long>("SELECT COUNT(*) FROM profiles WHERE user_id = @userId AND writer = @Writer", row) > 0;

        if (hasNewVersion)
            TrimVersions(db, userId);
        MarkResultsApplied(db, userId, stamp.AppliedResults);
        return true;
    });

    /// <summary>The documents that the user's last logins found, newest first.</summary>
    public List<string> GetProfileVersions(int userId) => Read(db =>
        db.Query<string>("SELECT document FROM profile_versions WHERE user_id = @userId ORDER BY revision DESC", new { userId }).AsList());

    /// <summary>The user's social ids. Device ids are stored as hashes and can't be listed.</summary>
    public Credentials GetSocialIds(int userId) => Read(db =>
    {
        var ids = db.Query<(string Kind, string Value)>(
            "SELECT kind, value FROM credentials WHERE user_id = @userId AND kind <> @Device", new { userId, Device }).AsList();
        return new Credentials(GoogleId: Find(Google), AppleId: Find(Apple), FacebookId: Find(Facebook));

        string Find(string kind) => ids.Find(id => id.Kind == kind).Value ?? string.Empty;
    });

    /// <summary>Binds all the credentials to the user. Binds nothing when the user is unknown or one belongs to another profile.</summary>
    public bool AddCredentials(int userId, Credentials credentials) => Write(db =>
    {
        if (!HasProfile(db, userId) || Keys(credentials).Any(key => FindOwner(db, key) is not 0 and var owner && owner != userId))
            return false;
        Bind(db, userId, credentials);
        return true;
    });

    /// <summary>Moves the donor's devices, and the kinds of social id that the target lacks. The donor keeps its document.</summary>
    public bool MergeCredentials(int targetUserId, int donorUserId) => Write(db =>
    {
        if (targetUserId == donorUserId || !HasProfile(db, targetUserId) || !HasProfile(db, donorUserId))
            return false;
        db.Execute(
            """
            UPDATE credentials SET user_id = @targetUserId
            WHERE user_id = @donorUserId AND (kind = @Device OR kind NOT IN (SELECT kind FROM credentials WHERE user_id = @targetUserId))
            """,
            new { targetUserId, donorUserId, Device });
        return true;
    });

    public bool DetachDevice(string deviceId) => Write(db =>
        db.Execute("DELETE FROM credentials WHERE kind = @Device AND value = @value", new { Device, value = Hash(deviceId) }) > 0);

    public StoredSession FindSession(int userId) => Read(db => db.QuerySingleOrDefault<StoredSession>(
        "SELECT session_id AS SessionId, passport_token AS PassportToken FROM sessions WHERE user_id = @userId",
        new { userId }) ?? new StoredSession());

    public void SaveSession(int userId, StoredSession session) => Write(db => db.Execute(
        """
        INSERT INTO sessions VALUES (@userId, @SessionId, @PassportToken)
        ON CONFLICT (user_id) DO UPDATE SET session_id = @SessionId, passport_token = @PassportToken
        """,
        new { userId, session.SessionId, session.PassportToken }));

    private static bool HasProfile(DbConnection db, int userId) =>
        db.ExecuteScalar<long>("SELECT COUNT(*) FROM profiles WHERE user_id = @userId", new { userId }) > 0;

    private static void TrimVersions(DbConnection db, int userId) => db.Execute(
        """
        DELETE FROM profile_versions WHERE user_id = @userId AND revision NOT IN
            (SELECT revision FROM profile_versions WHERE user_id = @userId ORDER BY revision DESC LIMIT @KeptVersions)
        """,
        new { userId, KeptVersions });

    /// <summary>Hashes a device id. It acts as the player's password, so the database holds only the hash.</summary>
    private static string Hash(string deviceId) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)));

    private static IEnumerable<(string Kind, string Value)> Keys(Credentials credentials)
    {
        (string Kind, string Value)[] keys =
        [
            (Device, credentials.DeviceId.Length > 0 ? Hash(credentials.DeviceId) : string.Empty),
            (Google, credentials.GoogleId),
            (Apple, credentials.AppleId),
            (Facebook, credentials.FacebookId),
        ];
        return keys.Where(key => key.Value.Length > 0 && IsStorable(key.Value));
    }

    private static int FindOwner(DbConnection db, (string Kind, string Value) key) =>
        db.ExecuteScalar<int>("SELECT user_id FROM credentials WHERE kind = @Kind AND value = @Value", new { key.Kind, key.Value });

    private static int FindUser(DbConnection db, Credentials credentials) =>
        Keys(credentials).Select(key => FindOwner(db, key)).FirstOrDefault(userId => userId != 0);

    private static void Bind(DbConnection db, int userId, Credentials credentials) => db.Execute(
        "INSERT INTO credentials VALUES (@Kind, @Value, @userId) ON CONFLICT DO NOTHING",
        Keys(credentials).Select(key => new { key.Kind, key.Value, userId }).ToList());
}
