using Grimtread.Model.Battle;
using Newtonsoft.Json;
using Vek.Cloud.Rooms;
using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.Storage;

namespace Grimtread.Client.Session.Offline;

/// <summary>The result of a solo battle, kept until a server has confirmed that it is stored.</summary>
internal sealed record KeptResult(
    [property: JsonProperty("user_id")] int UserId,
    [property: JsonProperty("passport_token")] string PassportToken,
    [property: JsonProperty("result")] BattleResult Result);

/// <summary>The kept results on this device. Each has its own file, because several games may share the folder.</summary>
internal static class KeptResults
{
    /// <summary>As long as the backend keeps a passport, without which no server accepts the result.</summary>
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(7);

    private static string Folder => Path.Combine(UserFolder.Root, "results");

    public static void Add(int userId, RoomPassport passport, BattleResult result)
    {
        try
        {
            var kept = new KeptResult(userId, passport.Token, result);
            SafeFile.Write(PathOf(passport.Hash), JsonConvert.SerializeObject(kept, JsonSettings.AutoSettings));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"kept results :: the result {passport.Hash} can't be kept on this device: {exception.Message}");
        }
    }

    public static void Remove(string passportHash) => Delete(PathOf(passportHash));

    /// <summary>Deletes a result that the lobby server has refused if it is too old for any server.</summary>
    public static void RemoveIfExpired(string passportHash)
    {
        if (IsExpired(PathOf(passportHash)))
            Remove(passportHash);
    }

    /// <summary>Returns the user's results, oldest first.</summary>
    public static List<KeptResult> Load(int userId)
    {
        if (!Directory.Exists(Folder))
            return [];

        var results = new List<KeptResult>();
        foreach (var path in Directory.GetFiles(Folder, "*.json").OrderBy(File.GetLastWriteTimeUtc))
        {
            if (Parse(path) is not { } kept)
            {
                if (IsExpired(path))
                    Delete(path);
            }
            else if (kept.UserId == userId)
            {
                results.Add(kept);
            }
        }

        return results;
    }

    private static string PathOf(string passportHash) => Path.Combine(Folder, passportHash + ".json");

    private static bool IsExpired(string path) => File.GetLastWriteTimeUtc(path) + Lifetime < Clock.UtcNow;

    private static KeptResult? Parse(string path)
    {
        try
        {
            var kept = JsonSettings.ReadContent<KeptResult>(SafeFile.Find(path) ?? "");
            if (kept is { PassportToken.Length: > 0, Result: { } result }
                && Path.GetFileNameWithoutExtension(path) == result.PassportHash)
                return kept;

            Log.Error($"kept results :: {path} doesn't hold the result of its battle");
        }
        catch (JsonException exception)
        {
            Log.Error($"kept results :: {path} can't be read: {exception.Message}");
        }

        return null;
    }

    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"kept results :: {path} can't be deleted: {exception.Message}");
        }
    }
}
