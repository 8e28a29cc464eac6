using System.Data.Common;
using Dapper;

namespace Grimtread.Server.Backend.Database;

/// <summary>The tables, in SQL that SQLite and PostgreSQL both understand. Times are Unix milliseconds.</summary>
internal static class Schema
{
    // A database keeps the tables that it was created with. To change them, raise this version and let Ensure convert older databases: it
    // refuses them so far, and no existing backend would start.
    private const long Version = 1;

    private const string Tables = """
        CREATE TABLE profiles (
            user_id BIGINT PRIMARY KEY,
            name TEXT NOT NULL,
            document TEXT NOT NULL,
            writer TEXT NOT NULL,
            revision BIGINT NOT NULL,
            lobby_channel TEXT NOT NULL);
        CREATE TABLE profile_versions (
            user_id BIGINT NOT NULL,
            revision BIGINT NOT NULL,
            document TEXT NOT NULL,
            replaced_at BIGINT NOT NULL,
            PRIMARY KEY (user_id, revision));
        CREATE TABLE credentials (
            kind TEXT NOT NULL,
            value TEXT NOT NULL,
            user_id BIGINT NOT NULL,
            PRIMARY KEY (kind, value));
        CREATE INDEX credentials_by_user ON credentials (user_id);
        CREATE TABLE sessions (
            user_id BIGINT PRIMARY KEY,
            session_id BIGINT NOT NULL,
            passport_token TEXT NOT NULL);
        CREATE TABLE friends (
            user_id BIGINT NOT NULL,
            friend_id BIGINT NOT NULL,
            initiator_id BIGINT NOT NULL,
            relationship BIGINT NOT NULL,
            since BIGINT NOT NULL,
            PRIMARY KEY (user_id, friend_id));
        CREATE TABLE results (
            user_id BIGINT NOT NULL,
            result_key TEXT NOT NULL,
            ordinal BIGINT NOT NULL,
            document TEXT,
            applied_at BIGINT,
            PRIMARY KEY (user_id, result_key));
        CREATE INDEX results_by_age ON results (applied_at);
        CREATE TABLE documents (
            token TEXT PRIMARY KEY,
            document TEXT NOT NULL,
            passport TEXT,
            expires_at BIGINT NOT NULL);
        CREATE INDEX documents_by_expiry ON documents (expires_at);
        CREATE TABLE claimed_gifts (
            user_id BIGINT NOT NULL,
            token TEXT NOT NULL,
            PRIMARY KEY (user_id, token));
        """;

    /// <summary>Creates the tables in an empty database. Throws when the database has another schema version.</summary>
    public static void Ensure(DbConnection db)
    {
        db.Execute("CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value BIGINT NOT NULL)");
        var stored = db.ExecuteScalar<long?>("SELECT value FROM counters WHERE name = 'schema_version'");
        if (stored == null)
        {
            db.Execute(Tables);
            db.Execute("INSERT INTO counters VALUES ('schema_version', @Version)", new { Version });
        }
        else if (stored != Version)
        {
            throw new DatabaseException($"The database has schema version {stored}, but this backend works with version {Version}.");
        }

        db.Execute("UPDATE counters SET value = value"); // a read-only database fails here, and not at the first login
    }
}
