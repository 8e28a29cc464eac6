using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Messages;
using Grimtread.Model.Tutorials;
using Vek.Cloud.Client.Inventory;
using Vek.Engine.Input;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Tutorial;

public sealed class LobbyTutorialTests : IDisposable
{
    private const int StepsOfTheWalk = 9;

    // Created inside each test: the engine must install its synchronisation context after the test runner has installed its own.
    private TestLobby _lobby = null!;

    private static LobbyMainInterface Main => TestLobby.Window<LobbyMainInterface>();

    private static bool HasAllControls => Main.ButtonTrophy.IsOn && Main.ButtonSelectVehicle.IsOn;

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void The_walkthrough_claims_a_reward_applies_a_talent_and_is_offered_only_once()
    {
        ReturnAsBeginner(trophies: 12);
        TapThrough(StepsOfTheWalk);

        Assert.Equal([typeof(ClaimTrophyGoldRequest), typeof(ApplyTalentsRequest)], _lobby.Requests.Select(request => request.GetType()));
        AssertMainScreenIsUsable();
        ShowMainScreen();
        AssertMainScreenIsUsable();
    }

    [Fact]
    public void Before_the_second_reward_the_controls_are_hidden_and_no_walkthrough_starts()
    {
        ReturnAsBeginner(trophies: 11);

        Assert.False(TutorialLobbyWidget.IsHandling || Main.ButtonTrophy.IsOn || Main.ButtonSelectVehicle.IsOn);
    }

    [Fact]
    public void A_connection_lost_at_any_moment_ends_the_walkthrough_and_leaves_the_lobby_usable()
    {
        _lobby = new TestLobby();
        for (var (frames, isWalking) = (1, true); isWalking; frames += 13)
        {
            StartWalk(trophies: 12);
            var walk = TestLobby.Window<TutorialLobbyWidget>();
            for (var frame = 0; frame < frames; frame++)
            {
                walk.Screen.Click();
                _lobby.Client.Step();
            }

            isWalking = TutorialLobbyWidget.IsHandling;
            _lobby.LoseConnection();
            Assert.DoesNotContain(EngineScenes.Find<Window>(), window => window.IsOn && window.GetType().Name.StartsWith("Tutorial"));
            _lobby.Click(TestLobby.Window<DisconnectedWindow>().ButtonOk);
            ShowMainScreen();
            AssertMainScreenIsUsable();
        }
    }

    [Fact]
    public void A_presentation_that_falls_due_leaves_the_disconnection_window_open()
    {
        _lobby = new TestLobby();
        LocalProfile.Instance.User.TrophyRoad.Value = 5000;
        _lobby.LoseConnection();

        Assert.True(TestLobby.IsOpen<DisconnectedWindow>());
    }

    [Fact]
    public void The_prompt_to_battle_waits_for_all_other_windows_and_for_its_reader()
    {
        _lobby = new TestLobby();
        InventoryManager.Instance.GetInventoryItem<bool>(InventoryCode.Tutorial.IsCompleted).Value = false;
        LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Renaming;
        ShowMainScreen();
        Assert.False(TestLobby.IsOpen<TutorialDialogWidget>());
        _lobby.Click(TestLobby.Window<ChangeNameWindow>().ButtonRandom); // nothing covers the dialog

        _lobby.Press(Key.Escape);
        Assert.False(TestLobby.IsOpen<ChangeNameWindow>());
        Assert.False(LocalProfile.Instance.Tutorial.IsCompleted); // only a saved name ends the naming
        Assert.Same(Main.ButtonPlay.Rect, TestLobby.Window<TutorialShadingWidget>().Target);
        _lobby.Click(TestLobby.Window<TutorialGoBattleWidget>().Screen); // the second click on a button that was there before
        Assert.True(TestLobby.IsOpen<TutorialGoBattleWidget>());

        TutorialGoBattleWidget.Show(0.5f);
        _lobby.Click(Main.ButtonMenu);
        LobbyInfoWindow.Show("[ui_matchmaking_disconnected]");
        _lobby.Client.StepSeconds(1);
        Assert.Null(TestLobby.Window<TutorialShadingWidget>().Target);
        _lobby.Press(Key.Escape);
        Assert.Null(TestLobby.Window<TutorialShadingWidget>().Target);
        _lobby.Client.StepSeconds(2); // the message goes
        Assert.Same(Main.ButtonPlay.Rect, TestLobby.Window<TutorialShadingWidget>().Target);
    }

    [Fact]
    public void Modes_that_are_unlocked_together_are_presented_one_after_the_other_and_only_once()
    {
        _lobby = new TestLobby();
        var presented = new List<GameMode>();
        LocalProfile.Instance.User.TrophyRoad.Value = 5000;
        for (_lobby.Client.StepSeconds(1); TestLobby.IsOpen<GameModePresentationWindow>() && presented.Count < 5;)
        {
            var window = TestLobby.Window<GameModePresentationWindow>();
            presented.Add(((GameModePresentationWindowArgs)window.CurrentArgument!).GameMode);
            _lobby.Client.StepSeconds(3);
            window.OnButton();
            _lobby.Client.StepSeconds(2);
        }

        Assert.Equal([GameMode.ControlSectors, GameMode.BattleRoyal], presented);
        AssertMainScreenIsUsable();
    }

    private void ReturnAsBeginner(int trophies)
    {
        _lobby = new TestLobby();
        StartWalk(trophies);
        _lobby.Client.StepSeconds(1);
    }

    private static void StartWalk(int trophies)
    {
        StoredSettings.Delete(TutorialLobbyWidget.PrefsKey);
        var profile = LocalProfile.Instance;
        profile.Slots.VehicleSlots.Value[0].Talents = [];
        profile.User.TrophyRoad.Value = trophies;
        LobbyNavigation.ReturnTo<LobbyMainInterface>();
    }

    private void ShowMainScreen()
    {
        LobbyNavigation.ReturnTo<LobbyMainInterface>();
        _lobby.Client.StepSeconds(1);
    }

    private void TapThrough(int steps)
    {
        var walk = TestLobby.Window<TutorialLobbyWidget>();
        for (var step = 0; step < steps; step++)
        {
            _lobby.Client.RunUntil(() => walk.Finger.IsOn || TestLobby.IsOpen<TutorialDialogWidget>());
            _lobby.Client.Host.Tap(walk.Screen);
            _lobby.Client.Step(2);
        }
    }

    private void AssertMainScreenIsUsable()
    {
        _lobby.Client.StepSeconds(1);
        Assert.True(HasAllControls);
        _lobby.Click(Main.ButtonName);
        Assert.True(TestLobby.IsOpen<ChangeNameWindow>());
    }
}
