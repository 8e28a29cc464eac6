using System.Data.Common;
using Dapper;
using Vek.Core.Time;

namespace Grimtread.Server.Backend.Database;

// Battle results, temporary documents with their passports, and claimed gifts.
public partial class BackendStore
{
    /// <summary>
    /// Milliseconds for which a temporary document is kept. No room of a battle server exists for as long, so it is enough for its
    /// passport, too.
    /// </summary>
    public const long DocumentLifetime = 3 * 60 * 60 * 1000;

    /// <summary>
    /// Milliseconds for which a solo battle's passport and its document are kept. Until then the client can deliver the result.
    /// </summary>
    public const long SoloPassportLifetime = TimeInfo.Week;

    /// <summary>
    /// Retention time of an applied result's key, which rejects duplicates of that result, in milliseconds. Not shorter than that of the
    /// passport, with which a client could send the result again.
    /// </summary>
    public const long ResultKeyLifetime = SoloPassportLifetime;

    private const string IsLive = "token = @token AND expires_at > @Now";

    /// <summary>Adds a result, unless one with this key has been stored for the user before.</summary>
    public void AddResult(int userId, string key, string document) => Write(db => db.Execute(
        """
        INSERT INTO results (user_id, result_key, ordinal, document)
        VALUES (@userId, @key, (SELECT COALESCE(MAX(ordinal), 0) + 1 FROM results WHERE user_id = @userId), @document)
        ON CONFLICT DO NOTHING
        """,
        new { userId, key, document }));

    /// <summary>
    /// The results that no saved profile contains yet, oldest first: all of them, or those that were stored after the one with the key.
    /// </summary>
    public List<string> GetUnappliedResults(int userId, int maxCount, string? previousKey = null) => Read(db => db.Query<string>(
        """
        SELECT document FROM results WHERE user_id = @userId AND applied_at IS NULL
        AND ordinal > COALESCE((SELECT ordinal FROM results WHERE user_id = @userId AND result_key = @previousKey), 0)
        ORDER BY ordinal LIMIT @maxCount
        """,
        new { userId, maxCount, previousKey }).AsList());

    public int CountUnappliedResults(int userId) => Read(db =>
        db.ExecuteScalar<int>("SELECT COUNT(*) FROM results WHERE user_id = @userId AND applied_at IS NULL", new { userId }));

    public void AddDocument(string token, string document) => Write(db => db.Execute(
        "INSERT INTO documents (token, document, expires_at) VALUES (@token, @document, @expiry)",
        new { token, document, expiry = Now + DocumentLifetime }));

    /// <summary>Deletes a temporary document and its passport.</summary>
    public void DeleteDocument(string token) => Write(db => db.Execute("DELETE FROM documents WHERE token = @token", new { token }));

    public string? FindDocument(string token) => IsStorable(token)
        ? Read(db => db.ExecuteScalar<string>($"SELECT document FROM documents WHERE {IsLive}", new { token, Now }))
        : null;

    public string? FindPassport(string token) => IsStorable(token)
        ? Read(db => db.ExecuteScalar<string>($"SELECT passport FROM documents WHERE {IsLive}", new { token, Now }))
        : null;

    /// <summary>
    /// Sets the passport of a temporary document, or removes it with null, and keeps both for the lifetime in milliseconds. Returns false
    /// when there is no such document.
    /// </summary>
    public bool SetPassport(string token, string? passport, long lifetime) => Write(db => db.Execute(
        $"UPDATE documents SET passport = @passport, expires_at = @expiry WHERE {IsLive}",
        new { token, passport, Now, expiry = Now + lifetime }) > 0);

    public HashSet<string> GetClaimedGifts(int userId) =>
        Read(db => db.Query<string>("SELECT token FROM claimed_gifts WHERE user_id = @userId", new { userId }).ToHashSet());

    public void ClaimGift(int userId, string token) =>
        Write(db => db.Execute("INSERT INTO claimed_gifts VALUES (@userId, @token) ON CONFLICT DO NOTHING", new { userId, token }));

    public void DeleteExpired() => Write(db =>
    {
        db.Execute("DELETE FROM documents WHERE expires_at <= @Now", new { Now });
        db.Execute("DELETE FROM results WHERE applied_at <= @oldest", new { oldest = Now - ResultKeyLifetime });
    });

    /// <summary>Drops the texts of the results, whose keys stay.</summary>
    private static void MarkResultsApplied(DbConnection db, int userId, IEnumerable<string> keys) => db.Execute(
        "UPDATE results SET applied_at = @Now, document = NULL WHERE user_id = @userId AND result_key = @key AND applied_at IS NULL",
        keys.Select(key => new { userId, key, Now }).ToList());
}
