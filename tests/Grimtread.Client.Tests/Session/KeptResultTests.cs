using Grimtread.Client.Session.Offline;
using Grimtread.Model.Battle;
using Vek.Cloud.Rooms;
using Vek.Engine.Storage;

namespace Grimtread.Client.Tests.Session;

public sealed class KeptResultTests : IDisposable
{
    private readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_damaged_or_foreign_result_holds_up_no_other_and_an_old_one_is_kept_until_a_server_has_refused_it()
    {
        var passport = new RoomPassport("local", 0, 1, "battle", "token", true, RoomCreationOptions.Default());
        KeptResults.Add(7, passport, new BattleResult { PassportHash = passport.Hash, MvpUserId = 7 });
        var folder = Path.Combine(UserFolder.Root, "results");
        var file = Path.Combine(folder, passport.Hash + ".json");
        var text = File.ReadAllText(file);
        File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch); // the device's clock was wrong
        string[] others =
        [
            "", "null", "[]", text[..^20], """{"user_id": 7}""",
            """{"user_id": 7, "passport_token": "t", "result": {"passport_hash": null}}""",
            text, text.Replace("\"user_id\":7", "\"user_id\":8"),
        ];
        for (var i = 0; i < others.Length; i++)
            File.WriteAllText(Path.Combine(folder, $"other{i}.json"), others[i]);

        Assert.Equal(7, Assert.Single(KeptResults.Load(7)).Result.MvpUserId);
        Assert.Empty(KeptResults.Load(8));
        KeptResults.RemoveIfExpired(passport.Hash);
        Assert.Empty(KeptResults.Load(7));
    }
}
