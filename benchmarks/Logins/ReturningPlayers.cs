/*
 * Fills the backend's database for the login benchmark and checks it afterwards. Seed gives every
 * user the same valid profile and adds the result of one battle, shared by ten users, that is
 * still to be applied. CountWithOneBattle opens the database again and counts the users whose
 * result was applied exactly once. User ids run from 1 to count in both, and DeviceOf links an id
 * to the device name with which LoginClient logs in.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players.Saves;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;

namespace Grimtread.Bench.Logins;

/// <summary>The database of the login benchmark: saved profiles, each with the result of a ten-player battle waiting.</summary>
internal static class ReturningPlayers
{
    private const int BattleSize = 10;

    public static string DeviceOf(int userId) => "device " + userId;

    /// <summary>Returns the size of one result in bytes.</summary>
    public static int Seed(string databasePath, int count)
    {
        var model = new SaveModel();
        model.Validate();
        model.StatisticsData.ReceivedInitialBox = true;
        model.SlotsData.Vehicles.AddRange(
            PlayConfigStorage.PlayConfig.AvailableVehicles.Select(vehicle => new VehicleSlot { VehicleConfigId = vehicle, Level = 1 }));
        // Serialized once, as all users start with the same profile.
        var document = JsonConvert.SerializeObject(model, JsonSettings.AutoSettings);

        using var store = new BackendStore(new SqliteEngine(databasePath));
        var result = string.Empty;
        // Users 1 to 10 share the first battle, 11 to 20 the second; with a count of 25 the last
        // battle has five.
        foreach (var battle in Enumerable.Range(1, count).Chunk(BattleSize))
        {
            result = JsonConvert.SerializeObject(CreateResult(battle), Formatting.Indented, JsonSettings.AutoSettings);
            foreach (var userId in battle)
            {
                // The id that the store assigns isn't read, so the calls below rely on a new
                // database that numbers its users 1, 2, 3 in order of creation.
                store.FindOrCreateUser(new Credentials(DeviceOf(userId)));
                store.SaveProfile(userId, "player", document, new SaveStamp { Writer = "seed", Revision = 1 }, string.Empty);
                // All users of a battle get the same text and therefore the same key.
                store.AddResult(userId, ResultKey.Of(result), result);
            }
        }

        // The length of the last battle's result, or zero when count is zero. It counts
        // characters, which equal bytes for ASCII text.
        return result.Length;
    }

    public static int CountWithOneBattle(string databasePath, int count)
    {
        using var store = new BackendStore(new SqliteEngine(databasePath));
        // A lost result leaves the total at 0 and one applied twice makes it 2, so neither is
        // counted. The profiles must have been saved by then.
        return Enumerable.Range(1, count).Count(userId =>
            store.GetUnappliedResults(userId, 1).Count == 0
            && (int?)JObject.Parse(store.FindProfile(userId)!.Document).SelectToken("statistics.total_battles") == 1);
    }

    /// <summary>
    /// The first user's id makes the hash unique: "battle1", "battle11" and so on.
    /// </summary>
    private static BattleResult CreateResult(int[] userIds) => new()
    {
        PassportHash = "battle" + userIds[0],
        GameMode = GameMode.TeamDeathmatch,
        Opponents = [.. userIds.Select(CreateOpponent)],
        OpponentsResult = [.. userIds.Select(userId => new OpponentResult { UserId = userId })],
    };

    private static BattleOpponent CreateOpponent(int userId)
    {
        var bot = new BotReflection { BotIdentifier = userId, VehicleSlot = new VehicleSlot { Level = 1 } };
        return OpponentBotFactory.CreateBotOpponent(bot, GameMode.TeamDeathmatch, GameModifier.Undefined, TeamMode.Single, false, false);
    }
}
