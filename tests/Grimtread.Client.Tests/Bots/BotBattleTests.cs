using System.Reflection;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Bots;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Messages.Game;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using CharacterDestroyedEvent = Vek.Simulation.Client.CharacterDestroyedEvent;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Tests.Bots;

/// <summary>Bots with real vehicles against the in-process battle room, in stepped time. The player stays idle.</summary>
public sealed class BotBattleTests
{
    [Fact]
    public void A_team_deathmatch_is_fought_to_its_end_after_a_garbage_collection()
    {
        using var client = TestClient.WithProfile();
        GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired = 8;
        new SandboxBattle(GameMode.TeamDeathmatch).Start();
        client.RunUntilBattleStarts();
        var watcher = new BotWatcher();
        GC.Collect();

        watcher.RunUntil(client, () => TestBattle.Lifecycle.RoundState != RoundState.Battle, maxSeconds: 150);

        Assert.InRange(watcher.LongestStuck.Seconds, 0, 8);
        Assert.InRange(TestBattle.Lifecycle.RoundScoreController.TeamsScore.Values.Max(), 8, 10);
        Assert.All(BotWatcher.Bots, bot => Assert.False(bot.Environment.GetVehicle()?.Shooting.ShootingInput.IsShooting ?? false));
        Assert.Equal(9, BotWatcher.Bots.Count(bot => bot.CharacterType == ViewType.Vehicle));
    }

    [Fact]
    public void Bots_of_both_teams_capture_sectors()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.ControlSectors));

        client.RunUntil(() => TestBattle.Lifecycle.RoundScoreController is { AllyScore: > 0, EnemyScore: > 0 }, maxSeconds: 60);
    }

    [Fact]
    public void Waves_find_and_destroy_a_player_who_stands_still_and_ram_nobody()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleIO));
        var watcher = new BotWatcher();

        watcher.RunUntil(client, () => watcher.Deaths.Contains(1), maxSeconds: 150);

        Assert.Equal([1], watcher.Deaths);
        Assert.InRange(watcher.LongestStuck.Seconds, 0, 5);
    }

    [Fact]
    public void The_bots_of_a_slow_computer_are_not_held_back()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.TeamDeathmatch));

        for (var frame = 0; frame < 600; frame++)
            client.StepFrame(frame % 2 == 0 ? 0.06f : 0.14f);

        Assert.DoesNotContain(client.Log.Lines, line => line.Contains("can't have got that far"));
    }

    [Theory]
    [InlineData(-29.4f, -16.2f)]
    [InlineData(26.8f, -32.8f)]
    public void A_heavy_tank_in_a_nook_off_the_navigation_grid_drives_out_of_it(float x, float y)
    {
        const MapConfig.Identifier Map = MapConfig.Identifier.ControlSectors02;
        var nook = new Vector2(x, y);
        using var client = TestClient.WithProfile();
        foreach (var spawn in Application.Get<MapConfigStorage>().GetConfig(Map)!.SpawnPoints.Where(point => point.TeamIndex == 2))
            (spawn.X, spawn.Y) = (x, y);

        new SandboxBattle(GameMode.ControlSectors) { Map = Map, BotCount = 1, BotVehicle = VehicleConfig.Identifier.TankHeavy01 }.Start();
        client.RunUntilBattleStarts();
        var vehicle = BotWatcher.Bots[0].Environment.GetVehicle()!;
        Assert.False(TestBattle.Lifecycle.NavigationController.Navigation.IsPassable(vehicle.Position2d));

        client.RunUntil(() => Vector2.Distance(vehicle.Position2d, nook) > 12, maxSeconds: 15);
    }

    [Theory]
    [InlineData(AbilityConfig.Identifier.Turret)]
    [InlineData(AbilityConfig.Identifier.TrackedMine)]
    public void Deployed_turrets_and_mines_attack_even_after_the_bots_are_reassigned(AbilityConfig.Identifier ability)
    {
        using var client = TestClient.WithProfile();
        new FiringRange(VehicleConfig.Identifier.TankMedium01) { Ability = ability, Distance = 14 }.Start();
        client.RunUntilBattleStarts();
        client.RunUntil(() => TestBattle.Hero.CanUseAbility);
        FiringRange.HoldBots();
        var enemy = FiringRange.Target!.Character;

        AbilityManager.Activate(new Vector2(4, 0), TestBattle.Hero, useValidation: false);
        client.RunUntil(() => BotWatcher.Bots.Any(bot => bot.CharacterType != ViewType.Vehicle));
        TestBattle.Receive<BotInfoEvent>(_ => { });
        client.RunUntil(() => enemy.Health < enemy.MaxHealth * 0.85f, maxSeconds: 10);
    }

    [Fact]
    public void A_talkative_bot_sends_an_emoji_when_the_battle_starts()
    {
        using var client = TestClient.WithProfile();
        Application.Get<BotConfigStorage>().GetConfig()!.Emoji.BehaviourTypeWeights =
            [new() { BehaviourType = BotConfig.BotEmoji.BehaviourType.Talkative, Weight = 1 }];
        new SandboxBattle(GameMode.ControlSectors) { BotCount = 1 }.Start();
        client.RunUntilBattleStarts();
        var character = BotWatcher.Bots[0].Environment.GetVehicle()!.Character;

        client.RunUntil(() => character.GetActiveEmoji() != 0, maxSeconds: 3);
    }

    [Fact]
    public void A_bot_that_is_assigned_elsewhere_stops_and_drives_on_when_it_comes_back()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.ControlSectors) { BotCount = 1 });
        var bot = Assert.Single(BotWatcher.Bots);
        client.RunUntil(IsDriving);

        TestBattle.Receive<BotInfoEvent>(_ => { });
        client.StepSeconds(1);
        Assert.False(IsDriving());

        TestBattle.Receive<BotInfoEvent>(e => e.Bots.Add(new BotInfoParam { OwnerId = { Value = bot.PlayerId } }));
        client.RunUntil(IsDriving);
        Assert.Same(bot, Assert.Single(BotWatcher.Bots));

        bool IsDriving() => !bot.Environment.MoveProvider.MoveVector.IsZero;
    }

    [Fact]
    public void The_bots_of_the_first_battle_royal_spare_a_weakened_player()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleRoyalTutorial) { BotCount = 1 });

        var player = new FakeCharacter { OwnerId = TestBattle.Hero.Character.OwnerId, Type = ViewType.Vehicle };
        Assert.True(Assert.Single(BotWatcher.Bots).Environment.MustSpare(player, healthRatio: 1));
    }

    [Fact]
    public void A_veterans_client_runs_bots_that_suit_a_newcomer_and_spare_only_that_player()
    {
        using var client = TestClient.WithProfile();
        var sandbox = new SandboxBattle(GameMode.ControlSectors);
        var battle = sandbox.CreateConfiguration();
        var (veteran, newcomer) = (battle.BattleOpponents![0], battle.BattleOpponents[1]);
        (veteran.BotDifficulty, veteran.GameModeGameIndex) = (BotConfig.BotDifficulty.Level.Level4, 100);
        (newcomer.UserId, newcomer.BotDifficulty, newcomer.IsEasyMode) = (2, BotConfig.BotDifficulty.Level.Level1, true);
        sandbox.Start(battle);
        client.RunUntilBattleStarts();

        var easy = Application.Get<BotConfigStorage>().GetDifficultyConfig(newcomer.BotDifficulty)!.BattleBehaviourConfig;
        Assert.All(BotWatcher.Bots, bot => Assert.Equal(easy.FirstShootDelay, bot.Environment.BotBehaviourConfig.FirstShootDelay));
        var world = BotWatcher.Bots[0].Environment.WorldData;
        Assert.Equal(newcomer.UserId, OwnerManager.Instance.GetOwner(Assert.Single(world.Beginners))!.GetUserId());
        Assert.False(world.IsEasyMode); // it would put the veteran's team at a disadvantage

        var vehicle = new FakeCharacter { OwnerId = Assert.Single(world.Beginners), Type = ViewType.Vehicle };
        world.LastDiedTimestamps[vehicle.OwnerId] = TimeInfo.GlobalTimestamp;
        Assert.False(BotWatcher.Bots[0].Environment.MustSpare(vehicle, healthRatio: 1)); // while the newcomer is away
        TestBattle.Receive<PlayerJoinedRoomEvent>(e => (e.Player.PlayerIdentifier.Value, e.Player.UserId.Value) = (9, newcomer.UserId));
        Assert.True(BotWatcher.Bots[0].Environment.MustSpare(vehicle, healthRatio: 1));
    }

    [Fact]
    public void The_trial_range_leaves_the_settings_of_later_battles_alone()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.Trial));

        Assert.NotEmpty(BotWatcher.Bots);
        Assert.All(BotWatcher.Bots, bot => Assert.Equal(0, bot.Environment.BotBehaviourConfig.ShootDeviationAngle));
        Assert.All(
            Application.Get<BotConfigStorage>().GetConfig()!.Difficulties,
            difficulty => Assert.NotEqual(0, difficulty.BattleBehaviourConfig.ShootDeviationAngle));
    }

    [Fact]
    public void After_a_battle_no_node_receives_events()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.TeamDeathmatch) { BotCount = 1 });
        var bot = BotWatcher.Bots[0];
        var destroyed = new CharacterDestroyedEvent(bot.Environment.GetVehicle()!.Character);
        var observers = FindObservers(bot.Behaviour.RootNode!).Concat(FindObservers(bot.Environment.MoveProvider)).ToList();
        Assert.True(observers.Count > 5);

        TestBattle.Lifecycle.BotController.OnDestroy();

        // An observer that has unsubscribed declines any event.
        Assert.All(observers, observer => Assert.False(observer.OnEvent(destroyed)));
    }

    private static IEnumerable<IEventObserver> FindObservers(object owner)
    {
        var own = FieldsOf(owner.GetType())
            .Select(field => field.GetValue(owner))
            .SelectMany(value => value as IEnumerable<object> ?? [value!])
            .OfType<IEventObserver>();
        return owner is Node node ? own.Concat(node.Children.SelectMany(FindObservers)) : own;

        static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
            type == null ? [] : type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic).Concat(FieldsOf(type.BaseType));
    }
}
