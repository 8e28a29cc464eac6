using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Hud.Minimap;
using Grimtread.Client.Hud.Missions;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Effects;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Hud;

public sealed class HudWidgetTests
{
    [Fact]
    public void Overhead_huds_follow_visibility_and_keep_their_own_status_labels()
    {
        using var battle = new HudBattle(new SandboxBattle(GameMode.TeamDeathmatch) { BotCount = 2 });
        var container = EngineScenes.First<HudContainerWidget>()!;
        var hero = Assert.IsType<HeroHudWidget>(container.GetHud(battle.Hero));
        var enemy = container.GetHud(EngineScenes.Find<VehicleBehaviour>().First(vehicle => vehicle.IsEnemy))!;
        Assert.Equal((true, false), (hero.Content.IsActive, enemy.Content.IsActive));
        Assert.Equal(battle.Hero.Shooting.MaxAmmoCount - 1, hero.AmmoSeparators.Count(mark => mark.Object.IsActive));

        battle.Client.StepSeconds(GameConfigStorage.ConfigModel.Gameplay.ImmortalTime);
        hero.ShowImmune(1f);
        battle.Client.StepSeconds(0.5f);
        enemy.ShowImmune(1f);
        new VehicleWeaknessEvent(VehicleWeaknessEvent.CauseType.StunEnabled, battle.Hero).Launch();
        Assert.Equal("Immune", hero.EffectHudWidget.Label.Value);

        battle.Client.StepSeconds(0.6f);
        Assert.Equal(("Stunned", "Immune"), (hero.EffectHudWidget.Label.Value, enemy.EffectHudWidget.Label.Value));
        battle.Client.StepSeconds(0.5f);
        Assert.Equal("", enemy.EffectHudWidget.Label.Value);

        var (content, place) = (hero.Content, hero.Content.Transform.LocalPosition);
        hero.OnDamage();
        battle.Client.Step(2);
        Assert.NotEqual(place, content.Transform.LocalPosition);
        hero.Object.SetActive(false); // as when the pool reuses it
        hero.Object.SetActive(true);
        Assert.Equal(place, content.Transform.LocalPosition);

        hero.Setup(battle.Hero);
        battle.Client.Step();
        Assert.Equal(1f, hero.HealthSlider.Value);
    }

    [Fact]
    public void The_bars_of_vehicles_in_a_crowd_are_stacked()
    {
        using var client = TestClient.WithProfile();
        StartCrowd(client, botCount: 4, depth: 0f);

        var areas = AreasOfBars();
        Assert.Equal(3, areas.Count);
        Assert.All(areas, area => Assert.Single(areas, area.Overlaps));
    }

    [Fact]
    public void The_bar_of_a_friend_gives_way_to_the_damage_of_the_player()
    {
        using var client = TestClient.WithProfile();
        StartCrowd(client, botCount: 2, depth: 0.5f);
        for (var hit = 0; hit < 3; hit++)
            EngineScenes.First<DamageContainerWidget>()!.SpawnDamage(FiringRange.Hero, 340, DamageWidget.VisualizationType.Red);

        client.StepSeconds(0.5f);

        var rows = EngineScenes.Find<DamageWidget>().Where(number => number.Label.Value == "340").Select(number => number.Row).ToList();
        Assert.Equal(3, rows.Count);
        Assert.DoesNotContain(rows, row => AreasOfBars().Exists(row.Overlaps));
    }

    [Fact]
    public void A_panel_fades_over_the_players_bar_where_a_crowd_has_raised_it()
    {
        using var client = TestClient.WithProfile();
        StartCrowd(client, botCount: 4, depth: -0.5f, y: 36f); // at the far edge of the map

        var hero = EngineScenes.First<HudContainerWidget>()!.GetHud(FiringRange.Hero)!;
        Assert.InRange(hero.Lift, 20f, 150f);
        Assert.Contains(EngineScenes.Find<FadeOverHero>(), panel => panel.Group.Alpha < 0.5f);
    }

    [Fact]
    public void A_target_behind_the_camera_is_not_mirrored_onto_the_screen()
    {
        using var client = TestClient.WithProfile();
        new SceneObject("camera").Add(new Camera());
        var tracker = UIFactory.Box(UIKit.CreateCanvas().Transform, "tracker").Object.Add(new HudTracker());
        var target = new SceneObject("target").Transform;
        tracker.SetupTrack(target);
        target.Position = Vector3.Forward * 10f;
        client.Step();
        Assert.Equal(DeviceInfo.ScreenWidth / 2f, tracker.Transform.Position.x, 1f);

        target.Position = Vector3.Forward * -10f;
        client.Step();
        Assert.True(tracker.Transform.Position.x > DeviceInfo.ScreenWidth);
    }

    [Fact]
    public void A_kill_fades_from_the_feed_and_a_weaker_banner_waits_for_a_stronger_one()
    {
        using var battle = HudBattle.Alone();
        battle.Client.StepSeconds(3f);
        var (feed, streak) = (HudBattle.Window<BattleLogContainerWidget>(), HudBattle.Window<KillStreakWidget>());
        var enemy = EngineScenes.Find<VehicleBehaviour>().Single(vehicle => vehicle.IsEnemy).Character;
        enemy.DamagerOwnerId = battle.Hero.Character.OwnerId;
        new CharacterDestroyedEvent(enemy).Launch();
        var row = Assert.Single(feed.Object.AllInChildren<BattleLogRowWidget>());
        Assert.Equal(SandboxProfile.PlayerName, row.LabelKiller.Value);
        Assert.Equal((Theme.OwnVehicle, Theme.Enemy), (row.LabelKiller.Color, row.LabelVictim.Color));

        streak.Announce(KillRateType.MultiKill, 9);
        streak.Announce(KillRateType.MultiKill, 1);
        Assert.Equal("Legend", streak.Label.Value);

        battle.Client.StepSeconds(4.2f);
        streak.Announce(KillRateType.MultiKill, 1);
        Assert.Equal("Enemy destroyed", streak.Label.Value);
        Assert.False(row.Exists());
    }

    [Fact]
    public void The_respawn_window_counts_minutes_and_seconds_and_hides_itself()
    {
        using var client = TestClient.WithProfile();
        UIKit.CreateCanvas();
        UIManager.Instance.Show<RespawnWindow>(new RespawnWindowArgs(TimeInfo.GlobalTimestamp + 11_200, null));
        Assert.Equal("00:12", HudBattle.Window<RespawnWindow>().LabelTimer.Value);
        client.StepSeconds(11.3f);
        Assert.False(UIManager.Instance.IsWindowOpened<RespawnWindow>());
    }

    [Fact]
    public void The_connection_warning_appears_after_repeated_lag_and_hides_again()
    {
        using var battle = HudBattle.Alone();
        var sign = HudBattle.Window<ConnectionQualityWidget>().Sign;
        foreach (var (events, isShown) in new[] { (2, false), (3, true) })
        {
            for (var i = 0; i < events; i++)
                new BadConnectionEvent().Launch();

            battle.Client.Step(12);
            Assert.Equal(isShown, sign.IsActive);
        }

        battle.Client.StepSeconds(1.3f);
        Assert.False(sign.IsActive);
    }

    [Fact]
    public void A_countdown_from_the_server_shows_its_own_seconds_beside_the_round_time()
    {
        using var battle = HudBattle.Alone();
        TestBattle.Receive<TimerEvent>(e =>
        {
            e.BattleEndTimestamp.Value = TimeInfo.GlobalTimestamp + 170_000;
            e.CountdownEndTimestamp.Value = TimeInfo.GlobalTimestamp + 15_000;
        });
        var timer = EngineScenes.First<BattleTimerWidget>()!;
        battle.Client.RunUntil(() => timer.LabelCountdown.IsOn, 1f);
        Assert.Equal(("02", "50", "15"), (timer.Time.Minutes.Value, timer.Time.Seconds.Value, timer.LabelCountdown.Value));
        Assert.False(((RectTransform)timer.Time.Transform).Covers(timer.LabelCountdown.Rect.WorldCenter));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Both_teams_see_themselves_at_the_bottom_of_the_minimap_and_no_distant_enemy(byte team)
    {
        using var battle = new HudBattle(new SandboxBattle(GameMode.ControlSectors) { Team = team, BotCount = 1 });
        var minimap = EngineScenes.First<MinimapWidget>()!;
        var marker = Assert.Single(minimap.Markers, marker => marker.IsOn);
        Assert.Same(battle.Hero, marker.Vehicle);
        Assert.True(marker.Dot.Rect.WorldCenter.y < minimap.Root.WorldCenter.y);

        var lowerLeft = minimap.Object.AllInChildren<MinimapSector>().Single(tile => tile.Place == 1);
        var point = BattleLifecycle.Instance.ControlPointsRegistry.GetPoint(lowerLeft.SectorId)!;
        Assert.Equal(MathF.Sign(battle.Hero.Position2d.y), MathF.Sign(point.Position.y));
    }

    [Fact]
    public void A_restarted_scale_or_shine_effect_ends_where_it_began()
    {
        using var client = TestClient.WithProfile();
        var image = UIKit.Solid(UIKit.CreateCanvas().Transform, Theme.Ally);
        WidgetEffect[] effects = [image.Object.Add(new ScaleWidgetEffect()), image.Object.Add(new ShineWidgetEffect { Overlay = image })];
        for (var start = 0; start < 2; start++)
        {
            Array.ForEach(effects, effect => effect.Animate());
            client.Step(4);
            Assert.True(image.Transform.LocalScale.x < 1f && image.Alpha > 0f);
        }

        client.StepSeconds(1f);
        Assert.Equal((1f, 0f), (image.Transform.LocalScale.x, image.Alpha));
    }

    [Fact]
    public void Templates_that_set_their_references_late_set_all_of_them()
    {
        using var client = TestClient.WithProfile();
        var registry = GlobalRegistry.Instance!;
        string[] names =
            [registry.HudHero, registry.HudAlly, registry.HudEnemy, registry.HudBox, nameof(BattleMissionItem), nameof(BattleEndWidget)];
        foreach (var name in names)
            Assert.Empty(TemplateCheck.MissingReferences(ObjectTemplates.Create(name)!));
    }

    /// <summary>Starts a battle in which each vehicle of the player's team stands a little to the right of the previous one.</summary>
    /// <param name="depth">How far each also stands behind the previous one, as the camera sees it.</param>
    private static void StartCrowd(TestClient client, int botCount, float depth, float y = -34f)
    {
        var spawns = Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.TeamDeathMatch01)!.SpawnPoints;
        foreach (var (index, spawn) in spawns.Where(point => point.TeamIndex == 1).Index())
            (spawn.X, spawn.Y) = (index * 0.6f, y + index * depth);

        new SandboxBattle(GameMode.TeamDeathmatch) { BotCount = botCount }.Start();
        client.RunUntilBattleStarts();
        FiringRange.HoldBots();
        client.StepSeconds(2f);
    }

    private static List<Rect> AreasOfBars()
    {
        return [.. EngineScenes.First<HudContainerWidget>()!.Huds.Where(hud => hud.Content.IsActive).Select(AreaOf)];

        static Rect AreaOf(PlayerHudWidget hud)
        {
            var origin = hud.Transform.Position / hud.Transform.Scale.x;
            return new Rect(hud.Footprint.min + new Vector2(origin.x, origin.y), hud.Footprint.size - Vector2.One);
        }
    }
}
