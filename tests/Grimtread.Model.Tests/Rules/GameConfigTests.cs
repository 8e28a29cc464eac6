using Grimtread.Model.Rules;
using Vek.Testing;

namespace Grimtread.Model.Tests.Rules;

public sealed class GameConfigTests
{
    [Theory]
    [InlineData("""{"1": 5, "5": 20, "10": 50}""", 0, 0)]
    [InlineData("""{"1": 5, "5": 20, "10": 50}""", 1, 5)]
    [InlineData("""{"1": 5, "5": 20, "10": 50}""", 7, 20)]
    [InlineData("""{"1": 5, "5": 20, "10": 50}""", 12, 50)]
    [InlineData("""{"10": 50, "1": 5}""", 12, 5)] // the file's order decides
    public void A_wave_gives_the_bonus_of_the_last_step_reached(string steps, int wave, int expected)
    {
        var waves = ConfigFiles.Load<GameConfigStorage>(
            $$"""{"battle_io": {"trophies_bonus": {{steps}}, "gold_bonus": {{steps}}, "exp_bonus": {{steps}} } }""").GetConfig()!.BattleIO;

        Assert.Equal((expected, expected, expected), (waves.GetIOTrophyBonus(wave), waves.GetIOGoldBonus(wave), waves.GetIOExpBonus(wave)));
    }

    [Fact]
    public void Power_ups_beyond_the_curve_count_as_its_last_step()
    {
        var royal = new GameConfigModel.BattleRoyalModel();
        Assert.Equal(600, royal.ImproveHealthDelta(1000, 6), 0.01);
        Assert.Equal(10, royal.ImproveAbility(10, 0));

        var waves = new GameConfigModel.BattleIOModel
        {
            PowerUpDamageFactorImprovements = [0.5f, 0.1f],
            PowerUpDamageDeltaImprovements = [1, 2],
        };
        Assert.Equal((50 + 1) + (10 + 2) + (10 + 2), waves.ImproveDamageDelta(100, 3), 0.01);

        waves.PowerUpDamageFactorImprovements.Clear();
        waves.PowerUpDamageDeltaImprovements.Clear();
        Assert.Equal(0, waves.ImproveDamageDelta(100, 3));
    }

    [Fact]
    public void The_last_valid_file_stays_in_effect_process_wide()
    {
        var storage = ConfigFiles.Load<GameConfigStorage>("""{"synchronization": {"master_ping_max": 99}, "trial": null}""");
        var model = GameConfigStorage.ConfigModel;
        var pings = model.Synchronization;
        Assert.Equal((120, 160, 99), (pings.TrustMinPing, pings.TrustMaxPing, pings.MasterMaxPing));
        Assert.Same(model.BaseDestroy, storage.GetGameMode(GameMode.BattleRoyal));
        Assert.Same(model.BaseDestroy, storage.GetGameMode(GameMode.BattleIO));
        Assert.Same(model.ControlSectorsTutorial, storage.GetGameMode(GameMode.ControlSectorsTutorial));

        using var log = new LogCapture();
        storage.InitConfigs("{", 2);
        new GameConfigStorage().InitConfigs("<html>", 1); // an invalid first load has no fallback and must not clear the current config
        Assert.Same(model, GameConfigStorage.ConfigModel);
    }
}
