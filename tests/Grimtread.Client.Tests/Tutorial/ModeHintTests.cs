using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.MapObjects.Structures;
using Grimtread.Client.Bots;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Scenes;
using Vek.Engine.UI.Pointers;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Tutorial;

public sealed class ModeHintTests
{
    private static ModeTutorialWidget? Overlay => EngineScenes.Find<ModeTutorialWidget>().SingleOrDefault(widget => widget.IsShowing());

    [Theory]
    [InlineData(GameMode.BattleIO, "[ui_battle_io_hint_common]")]
    [InlineData(GameMode.TeamDeathmatch, "[ui_battle_tdm_hint_01]")]
    [InlineData(GameMode.ControlSectors, "[ui_battle_sectors_hint_01]")]
    [InlineData(GameMode.BattleRoyal, "[ui_battle_royal_hint_03]")]
    public void Only_the_first_battle_of_a_mode_shows_its_hint(GameMode mode, string key)
    {
        using (TestClient.InBattle(new SandboxBattle(mode) { IsTrained = false }))
            Assert.Equal(Localization.Get(key), Overlay?.Label.Value);
        using (TestClient.InBattle(new SandboxBattle(mode) { IsTrained = true }))
            Assert.Null(Overlay);
    }

    [Fact]
    public void The_wave_lesson_releases_the_bots_with_its_second_line_and_ends_with_the_second_kill()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleIOTutorial));
        var starts = new List<StartBotsEvent>();
        var observer = new EventObserver<StartBotsEvent>(starts.Add);
        client.StepSeconds(5.5f);
        Assert.Empty(starts);
        client.StepSeconds(1);
        Assert.Single(starts);
        Assert.Equal(Localization.Get("[ui_battle_io_hint_04]"), Overlay?.Label.Value);
        observer.Unsubscribe();

        var views = CharacterObjectManager.Instance.Characters;
        var enemy = views.OfType<VehicleBehaviour>().First(vehicle => vehicle.IsEnemy);
        ReportKill(views.OfType<ContainerBehaviour>().First());
        ReportKill(enemy);
        Assert.NotNull(Overlay);
        ReportKill(enemy);
        Assert.Null(Overlay);
    }

    [Fact]
    public void The_royal_lesson_gives_the_gun_back_when_it_is_cut_short()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleRoyalTutorial));
        var fire = UIManager.Instance.GetWindow<InputWidget>()!.JoystickContainer.JoystickFire;
        UIManager.Instance.Show<BattleRoyalTutorialWidget>(new BattleRoyalTutorialWidgetArgs(IsMini: false));
        Assert.False(fire.IsEnabled);

        UIManager.Instance.DirectlyHide<BattleRoyalTutorialWidget>();
        client.Step(2);
        Assert.True(fire.IsEnabled);
    }

    [Fact]
    public void The_sectors_tutorial_explains_the_minimap_and_leads_the_hero_onto_the_nearest_point()
    {
        using var client = TestClient.WithProfile();
        new SandboxBattle(GameMode.ControlSectorsTutorial) { BotCount = 0 }.Start();
        client.RunUntil(TestBattle.IsOpen<TutorialDialogWidget>);
        var screen = UIManager.Instance.GetWindow<TutorialMinimapWidget>()!.Screen;
        client.Host.Tap(screen);
        client.StepSeconds(2.2f);
        Assert.True(TestBattle.IsOpen<TutorialMinimapWidget>()); // the early tap did not count
        client.Host.Tap(screen);
        client.Step(2);
        Assert.False(TestBattle.IsOpen<TutorialMinimapWidget>() || TestBattle.IsOpen<TutorialShadingWidget>());

        client.RunUntilBattleStarts();
        client.StepSeconds(1);
        var near = Assert.Single(EngineScenes.Find<TutorialCapturePoint>(), point => point.IsOn);
        var hint = EngineScenes.First<ControlSectorsTutorialHintWidget>()!;
        Assert.InRange(near.Distance, 5, 15);
        Assert.Equal((1, 0), (hint.ObjectCapture.LocalScale.x, hint.ObjectStay.LocalScale.x));

        TestBattle.Hero.Position2d = near.Transform.Position.ToVector2() + Vector2.Left;
        client.StepSeconds(1);
        Assert.Equal((0, 1), (hint.ObjectCapture.LocalScale.x, hint.ObjectStay.LocalScale.x));
    }

    private static void ReportKill(StandardCharacterBehaviour victim)
    {
        victim.Character.DamagerOwnerId = TestBattle.Hero.Character.OwnerId;
        new CharacterDestroyedEvent(victim.Character).Launch();
    }
}
