using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Tutorial;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Client.Tutorial.Stages;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.UI;
using Vek.Network;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;
namespace Grimtread.Client.Tests.Tutorial;

public sealed class FirstBattleTests : IDisposable
{
    private readonly TestClient _client = TestClient.InBattle(new SandboxBattle(GameMode.Tutorial));
    private readonly List<RoundState> _rounds = [];
    private readonly EventObserver<RoundEvent> _roundObserver;

    public FirstBattleTests() => _roundObserver = new EventObserver<RoundEvent>(e => _rounds.Add(e.RoundState));

    private static TutorialManager Manager => TutorialManager.Instance;

    private static VehicleBehaviour Hero => CharacterObjectManager.Instance.GetHeroCharacter()!;

    private static string Hint => UIManager.Instance.GetWindow<TutorialInfoWidget>()!.Speech.Label.Value;

    public void Dispose()
    {
        _roundObserver.Unsubscribe();
        _client.Dispose();
    }

    [Fact]
    public void A_player_who_follows_the_markers_plays_every_stage_and_is_sent_on_to_choose_a_name()
    {
        var sticks = UIManager.Instance.GetWindow<InputWidget>()!.JoystickContainer;
        Assert.True(sticks.MoveHint.IsShown);
        Assert.False(sticks.JoystickFire.IsEnabled);

        DriveTheCourse();
        Assert.True(sticks.FireHint.IsShown);
        Assert.Equal(5, Manager.CurrentTutorialStep);
        DestroyMarkedTargets(TutorialStageType.PickupBoosters);
        CollectThePickups();
        Assert.True(Hero.Character.MaxHealth > Hero.VehicleConfig.Health); // the star "makes you stronger"
        DestroyMarkedTargets(TutorialStageType.FirstBattleCompleted);
        Assert.True(Manager.IsBattleTutorialCompleted);

        Manager.SkipBattleTutorial(); // the time limit, during the congratulation
        _client.StepSeconds(1);
        Assert.Equal(Localization.Get("[tutorial_info_first_battle_completed]"), Hint);
        AssertLeavesTheBattle();
    }

    [Fact]
    public void A_charged_ability_does_not_keep_the_player_from_collecting_the_booster()
    {
        var request = NetworkPool.GetOperation<TutorialFillAbilityPowerRequest>();
        request.CharacterId.Value = Hero.VehicleId;
        request.Send();
        _client.RunUntil(() => Hero.CanUseAbility);

        Manager.SetTutorialStage(TutorialStageType.PickupBoosters);
        CollectThePickups();
    }

    [Fact]
    public void Labels_of_pickups_cover_neither_the_HUD_nor_each_other()
    {
        Manager.SetTutorialStage(TutorialStageType.PickupBoosters);
        _client.RunUntil(() => EngineScenes.Find<CollectableHudTutorialItem>().Count == 3);
        _client.StepSeconds(1);
        var task = UIManager.Instance.GetWindow<TutorialQuestWidget>()!.Container;
        var instruction = UIManager.Instance.GetWindow<TutorialInfoWidget>()!.Speech.Transform;
        Rect[] hud = [Area(task), Area(instruction)];

        foreach (var direction in new[] { Vector2.Left, Vector2.Up, -Vector2.Left, -Vector2.Up })
        {
            Steer(direction);
            for (var i = 0; i < 40; i++)
            {
                _client.StepSeconds(0.1f);
                Rect[] labels = [.. EngineScenes.Find<CollectableHudTutorialItem>().Select(item => Area(item.Transform))];
                foreach (var (index, label) in labels.Index())
                    Assert.DoesNotContain([.. hud, .. labels[..index]], other => other.Overlaps(label));
            }
        }

        static Rect Area(Transform element)
        {
            var corners = new Vector3[4];
            ((RectTransform)element).GetWorldCorners(corners);
            return new Rect(corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y);
        }
    }

    [Fact]
    public void A_skip_survives_a_second_skip_and_a_stage_that_was_about_to_begin()
    {
        for (var point = 0; point < 5; point++)
            Manager.NextTutorialStep();
        Manager.SkipBattleTutorial();
        _client.StepSeconds(3);
        Manager.SkipBattleTutorial();

        Assert.Equal(TutorialStageType.Moving, Manager.CurrentStage);
        Assert.False(Manager.IsBattleTutorialCompleted);
        AssertLeavesTheBattle();
    }

    [Fact]
    public void A_skip_in_the_middle_of_a_fight_destroys_the_enemies()
    {
        Manager.SetTutorialStage(TutorialStageType.AimingAttack);
        _client.RunUntil(() => CharacterObjectManager.Instance.Characters.Count == 4);
        var (skip, stick) = (UIManager.Instance.GetWindow<TutorialBattleWidget>()!.ButtonSkip,
            UIManager.Instance.GetWindow<InputWidget>()!.JoystickContainer.JoystickFire);
        Touches.Press(1, skip.Get<RectTransform>()!.WorldCenter);
        _client.Step(2);
        Assert.True(stick.IsReleased);
        Touches.Release(1);

        _client.RunUntil(() => CharacterObjectManager.Instance.Characters.Count == 1, maxSeconds: 3);
        AssertLeavesTheBattle();
    }

    [Theory]
    [InlineData(TutorialStageType.Moving)]
    [InlineData(TutorialStageType.AimingAttack)]
    public void A_player_who_does_nothing_is_sent_on_when_the_time_runs_out(TutorialStageType stage)
    {
        Manager.SetTutorialStage(stage);
        _client.StepSeconds(GameConfigStorage.ConfigModel.Tutorial.MaxFirstBattleTime - 1);
        Assert.Empty(_rounds);
        AssertLeavesTheBattle();
    }

    [Fact]
    public void A_disconnect_during_the_skip_stops_it()
    {
        Manager.SkipBattleTutorial();
        _client.StepSeconds(3);
        BattleLifecycle.Instance.ShowDisconnect(DisconnectedWindowArg.DisconnectCase.LostConnection);
        _client.StepSeconds(10);

        Assert.Equal([RoundState.Disconnected], _rounds);
    }

    [Fact]
    public void A_hint_that_hides_itself_leaves_the_next_one_alone()
    {
        TutorialInfoWidget.Show(TutorialStageType.PickupBoosters);
        _client.StepSeconds(1);
        TutorialInfoWidget.Hide();
        TutorialInfoWidget.Show(TutorialStageType.Hiding);
        _client.StepSeconds(5);

        Assert.True(UIManager.Instance.IsWindowOpened<TutorialInfoWidget>());
        Assert.Equal(Localization.Get("[tutorial_info_hiding]"), Hint);
    }

    [Fact]
    public void The_ability_lesson_turns_a_near_miss_onto_the_enemy_and_refuses_a_shot_into_nothing()
    {
        new SpawnTutorialUnitTask(16, VehicleConfig.Identifier.AntiAircraft, new Vector2(0, 10), 180).Launch();
        _client.StepSeconds(0.2f);
        TutorialJoystick.Find()!.SetTutorialStage(TutorialStageType.Ability);
        var near = new AbilityManager.InputValidationInfo { AimDirection = Vector2.Up.Rotated(15) };
        var away = new AbilityManager.InputValidationInfo { AimDirection = Vector2.Left };

        AbilityManager.ValidateInput!(near);
        AbilityManager.ValidateInput(away);
        Assert.Equal((true, false), (near.IsValid, away.IsValid));
        Assert.Equal(0, near.AimDirection.x, tolerance: 0.5);

        var stick = UIManager.Instance.GetWindow<InputWidget>()!.JoystickContainer.JoystickAbility;
        stick.SendJoystickInput(Joystick.Side.Button, new InputState { AsButton = true, InDeathZone = true });
        stick.SendJoystickInput(Joystick.Side.Button, null); // a tap, which the lesson refuses
        _client.Step(2);
        Assert.False(Hero.IsUsingAbility);
        Assert.Null(BattleLifecycle.Instance.InputController.AimState);

        UIManager.Instance.DestroyWindow<InputWidget>();
        _client.Step();
        Assert.Null(AbilityManager.ValidateInput);
    }

    private static T? Shown<T>() where T : Component => EngineScenes.Find<T>().SingleOrDefault(marker => marker.IsOn);

    private static void Steer(Vector2 offset)
    {
        foreach (var (key, direction) in new[] { (Key.W, Vector2.Up), (Key.A, Vector2.Left), (Key.S, -Vector2.Up), (Key.D, -Vector2.Left) })
        {
            var isWanted = Vector2.Dot(offset, direction) > 0.38f * offset.Length;
            if (isWanted && !Keyboard.IsDown(key))
                Keyboard.Press(key);
            else if (!isWanted && Keyboard.IsDown(key))
                Keyboard.Release(key);
        }
    }

    private void Play(TutorialStageType until, Action frame)
    {
        _client.RunUntil(
            () =>
            {
                frame();
                return Manager.CurrentStage == until;
            },
            what: $"stage {until}");
        Steer(Vector2.Zero);
    }

    private static void DriveTo(Component? target) =>
        Steer(target == null ? Vector2.Zero : target.Transform.Position.ToVector2() - Hero.Position2d);

    private void DriveTheCourse() => Play(TutorialStageType.AimingAttack, () => DriveTo(Shown<TutorialPoint>()));

    private void CollectThePickups() => Play(
        TutorialStageType.BossAttack, () => DriveTo(EngineScenes.Find<CollectableHudTutorialItem>().Find(item => item.IsOn)?.Tracker));

    private void DestroyMarkedTargets(TutorialStageType until) => Play(until, () =>
    {
        if (Mouse.IsDown(MouseButton.Left))
            Mouse.Release(MouseButton.Left);
        if (Shown<TutorialCharacter>() is not { } target)
            return;
        DriveTo((target.Character.Position2d - Hero.Position2d).Length > 10 ? target : null);
        var pixel = Camera.Main!.WorldToScreen(target.Transform.Position);
        Mouse.MoveTo(new Vector2(pixel.x, pixel.y));
        if (FrameTime.FrameCount % 30 == 0)
            Mouse.Press(MouseButton.Left);
    });

    private void AssertLeavesTheBattle()
    {
        _client.RunUntil(() => _rounds.Count > 0, maxSeconds: 30);

        Assert.Equal(RoundState.Terminated, _rounds[0]);
        Assert.Equal((byte)TutorialStageType.Renaming, LocalProfile.Instance.Tutorial.CurrentStage);
        Assert.Empty(_client.Log.Errors);
    }
}
