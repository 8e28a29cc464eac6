using System.Reflection;
using Grimtread.Model.Bots;
using Grimtread.Model.Chat;
using Grimtread.Model.Emojis;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Vek.Core.Configuration;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Model.Tests;

/// <summary>Tests the default values of keys that a configuration file omits, against ConfigurationDefaults.txt.</summary>
public sealed class ConfigurationDefaultsTests
{
    private const string DefaultsFile = "ConfigurationDefaults.txt";

    private static readonly Dictionary<string, string> Tables = ReadTables();

    public static TheoryData<string> Models => [.. Tables.Keys.Where(heading => !ModelOf(heading).IsAbstract)];

    [Theory]
    [MemberData(nameof(Models))]
    public void Each_key_and_default_is_the_one_that_content_relies_on(string heading)
    {
        var parts = heading.Split(" : ");
        var inherited = parts.Length > 1 ? Tables[parts[1]].Split('\n') : [];
        var own = Tables[heading];
        var kept = inherited.Where(line => line.Length > 0 && !own.Contains("\n" + line.Split(' ')[0] + " "));

        DefaultsTable.AssertEqual(Activator.CreateInstance(ModelOf(heading))!, own + string.Join('\n', kept), DefaultsFile);
    }

    [Fact]
    public void An_empty_file_yields_a_playable_configuration()
    {
        var game = Load<GameConfigStorage, GameConfigModel>();
        Assert.Equal(
            [
                "10 JeepJumper (-8, 22) to (-8, 13) at 180 for AimingAttack",
                "11 JeepJumper (8, 22) to (8, 13) at 180 for AimingAttack",
                "12 JeepMachineGun (0, 22) to (0, 13) at 180 for AimingAttack",
                "13 Arty01 (-21, 32) to (-6, 32) at -90 for AutoAttack",
                "15 TankHeavy01 (0, 22) to (0, 17) at 180 for BossAttack",
                "16 AntiAircraft (1.5, 59) to (1.5, 47) at 180 for Ability",
            ],
            game.Tutorial.Bots.Select(b => $"{b.Identifier} {b.VehicleIdentifier} ({b.SpawnPoint.X}, {b.SpawnPoint.Y}) to "
                + $"({b.FinishPoint.X}, {b.FinishPoint.Y}) at {b.FinishPoint.Angle} for {b.TutorialStage}"));
        Assert.Equal(
            ["TankHeavy01 5000 0.3", "Arty01 500 0.5", "JeepMachineGun 500 0.5", "JeepJumper 500 0.5"],
            game.Tutorial.Vehicles.Select(v => $"{v.VehicleIdentifier} {v.Health} {v.DamageMultiplier}"));

        var play = Load<PlayConfigStorage, PlayConfig>();
        const Level zero = Level.Training3;
        Assert.Equal((23, 40, 11_600), (play.Experience.Levels.Count, play.Experience.Levels[0], play.Experience.Levels[^1]));
        Assert.Equal(
            ["Training1 2 1", "Level1 2 1", "Level2 3 1", "Level3 4 2", "Level4 5 2", "Level5 5 3", "IOTutorial 2 1", "IO 2 1"],
            play.Bots.BotDifficultyChanges.Select(step => $"{step.Key} {step.Value.Up - zero} {step.Value.Down - zero}"));

        var emojis = Load<EmojiConfigStorage, EmojiConfig>();
        Assert.Equal(
            ["1 attack False", "2 like True", "3 laugh True", "4 cry True", "5 rage True", "6 defend False"],
            emojis.Emojis.Select(e => $"{e.Id} {e.Name} {e.IsVisibleForEnemy}"));
        Assert.All(emojis.Emojis, emoji => Assert.Equal(emoji.Name, emoji.Type.ToString(), ignoreCase: true));
        Assert.All(emojis.Emojis, emoji => Assert.Equal((2000, 0), (emoji.LifeTime, emoji.RecallTime)));
        Assert.Equal([1, 2, 3, 4, 5, 6], emojis.DefaultEmojis);

        var words = Load<CensorConfigStorage, CensorConfig>().ForbiddenWords;
        Assert.Equal(["common 9", "ru 21", "en 50"], words.Select(list => $"{list.Key} {list.Value.Count}"));

        Load<MatchMakingConfigStorage, MatchMakingConfig>();
    }

    [Fact]
    public void Bot_defaults_get_harder_with_each_difficulty_level()
    {
        ConfigFiles.Load<GameConfigStorage>("""{"battle_io": {"bot_shoot_delay": 3.5}}""");
        var bots = Load<BotConfigStorage, BotConfig>();

        Assert.Equal(
            [
                // check, view, near, first and next shot, deviation, ability | retreat | pursuit | circling | advance | control point
                "Level1: 0.6 20 10 1.5 1.5 10 9000-10000 | False 10 0.5 30 50 | 0 0 0 | 120 180 200 5-10 | 60 0 0 | 100 400 800",
                "Level2: 0.4 25 10 1 1 10 8000-10000 | False 10 0.5 30 50 | 0 0 0 | 120 180 200 5-10 | 60 0 0 | 100 500 900",
                "Level3: 0.3 25 10 0.8 0.8 10 6000-8000 | True 10 0.15 30 50 | 0 0 0 | 120 180 200 5-10 | 60 0 0 | 100 500 900",
                "Level4: 0.3 25 10 0.6 0.6 10 5000-7000 | True 10 0.2 30 50 | 0 0 0 | 120 180 200 6-10 | 60 0 0 | 300 600 1500",
                "Level5: 0.2 18 7 0.27 0.28 5 3000-5000 | True 40 0.2 20 10 | 0 0 50 | 20 67 200 12-14 | 60 22.33 0 | 300 600 1500",
                "IOTutorial: 0.6 20 10 3.5 3.5 2 5000-7000 | False 10 0.5 30 50 | 0 0 0 | 120 180 200 5-10 | 60 0 0 | 100 400 800",
                "IO: 0.4 25 10 3.5 3.5 2 5000-7000 | False 10 0.5 30 50 | 0 0 0 | 120 180 200 5-10 | 60 0 0 | 100 500 900",
            ],
            bots.Difficulties.Select(Describe));
        Assert.Equal((136, 136), (bots.RegionNamesData!["en"].Names.Count, bots.RegionNamesData["en"].Names.Distinct().Count()));
        Assert.All(bots.RegionNamesData["en"].Names, name => Assert.InRange(name.Length, 2, 14));
    }

    private static string Describe(BotConfig.BotDifficulty difficulty)
    {
        var b = difficulty.BattleBehaviourConfig;
        var (retreat, circling) = (b.Utility.Retreat, b.Utility.PursuitAndPatrolEnemy);
        return $"{difficulty.DifficultyLevel}: {b.CheckTargetPeriod} {b.ViewRange} {b.NearRange} {b.FirstShootDelay} {b.CommonShootDelay} "
            + $"{b.ShootDeviationAngle} {b.DelayBeforeAbility.Min}-{b.DelayBeforeAbility.Max} | {retreat.IsActive} {retreat.ResourceValue} "
            + $"{retreat.HpRatio} {retreat.HpRatioBottomValue} {retreat.AmmoRatioBottomValue} | {Scores(b.Utility.PursuitEnemy)} | "
            + $"{Scores(circling)} {circling.PatrolRadius.Min}-{circling.PatrolRadius.Max} | {Scores(b.Utility.Advance)} | "
            + Scores(b.Utility.TakeControlPoint);
    }

    private static string Scores(BotBattleBehaviourConfig.EnemyModel action) =>
        $"{action.EnemyOutOfViewRange} {action.EnemyInViewRange} {action.EnemyInNearRange}";

    /// <summary>
    /// Loads the model from an empty file and checks that it can be copied, since code that modifies a config works on a copy.
    /// </summary>
    private static TModel Load<TStorage, TModel>() where TStorage : SyncSingleConfigStorage<TModel>, new() where TModel : class
    {
        var storage = ConfigFiles.Load<TStorage>("{}");
        Assert.NotSame(storage.GetConfig(), storage.GetCopyOfConfig());
        return storage.GetCopyOfConfig()!;
    }

    private static Type ModelOf(string heading) =>
        typeof(Application).Assembly.GetTypes().Single(type => type.FullName!.EndsWith("." + heading.Split(" : ")[0].Replace('.', '+')));

    private static Dictionary<string, string> ReadTables()
    {
        using var file = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(DefaultsFile)!);
        return file.ReadToEnd().Split("# ", StringSplitOptions.RemoveEmptyEntries)
            .Select(table => table.Split('\n', 2))
            .ToDictionary(table => table[0], table => "\n" + table[1]);
    }
}
