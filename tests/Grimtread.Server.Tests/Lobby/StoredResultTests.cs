using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Storage;
using Newtonsoft.Json;
using Vek.Core.Json;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Server.Tests.Lobby;

public sealed class StoredResultTests
{
    [Fact]
    public void The_lobby_reads_the_participant_fields_under_the_keys_that_a_battle_server_writes()
    {
        var written = new BattleOpponent
        {
            UserId = 12, VehicleIdentifier = VehicleConfig.Identifier.TankHeavy02, BotDifficulty = Level.IO, TeamMode = TeamMode.Triple,
        };
        var text = JsonConvert.SerializeObject(written, JsonSettings.AutoSettings);

        var read = JsonConvert.DeserializeObject<BattleOpponent>(text, new ResultOpponentConverter())!;

        Assert.Equal(written.ToString(), read.ToString());
        var newer = text.Replace("vehicle_tank_heavy_02", "vehicle_of_next_year");
        Assert.Throws<JsonSerializationException>(() => JsonConvert.DeserializeObject<BattleOpponent>(newer, new ResultOpponentConverter()));
    }
}
