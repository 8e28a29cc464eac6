using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Tutorial;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Tutorials;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Engine.UI.Pointers;
using Vek.Network;
using Vek.Network.Client;

namespace EndToEnd.Tests.Client;

public sealed class TutorialDisconnectTests : ClientFixture
{
    private static TutorialManager Tutorial => TutorialManager.Instance;

    private static bool IsInBattle => BattleLifecycle.Instance.IsBattleStarted;

    [Fact]
    public void A_connection_lost_in_the_first_battle_restarts_it_until_it_is_won_and_then_leads_to_the_lobby()
    {
        StartPlayerServers();
        StoredSettings.SetInt("isApplied", 1);
        Client.Launch();
        Client.WaitUntil(() => IsInBattle);

        Tutorial.SetTutorialStage(TutorialStageType.AimingAttack);
        AssertRestartsAfter(seconds: 1);
        Tutorial.SkipBattleTutorial();
        AssertRestartsAfter(seconds: 2); // before the skip's victory screen

        Tutorial.SetTutorialStage(TutorialStageType.FirstBattleCompleted);
        Client.StepSeconds(1);
        ReconnectToLobby(); // at the congratulation
        ReconnectToLobby(); // at the renaming
        Client.Host.Tap(UI.GetWindow<ChangeNameWindow>()!.ButtonSave);
        Client.WaitUntil(UI.IsWindowOpened<TutorialDialogWidget>);
        ReconnectToLobby(); // at the prompt to battle

        Assert.False(UI.IsWindowOpened<ChangeNameWindow>());
        Client.StepSeconds(1); // to read it
        Client.Host.Tap(UI.GetWindow<TutorialGoBattleWidget>()!.Screen);
        Client.WaitUntil(() => IsInBattle);
        Assert.Equal(GameMode.BattleIOTutorial, BattleLifecycle.Instance.GameMode);
    }

    // A tap throws when its button is hidden or covered.
    private void Reconnect()
    {
        NetworkEngine.Instance.Disconnect(DisconnectCode.SystemTimeout);
        Client.StepSeconds(1);
        Client.Host.Tap(UI.GetWindow<DisconnectedWindow>()!.ButtonOk);
        Client.WaitUntil(() => SceneManager.CurrentScene == SceneName.LoadingScene);
    }

    private void ReconnectToLobby()
    {
        Reconnect();
        Client.WaitUntil(() => IsInLobby);
        Client.StepSeconds(1);
    }

    private void AssertRestartsAfter(float seconds)
    {
        Client.StepSeconds(seconds);
        Reconnect();
        Client.WaitUntil(() => CharacterObjectManager.Instance.GetHeroCharacter() != null);
        Client.RunUntilBattleStarts();
        Client.StepSeconds(7); // what the last battle had scheduled would have run by now

        Assert.True(IsInBattle && UI.GetWindow<InputWidget>()!.JoystickContainer.JoystickMove.IsEnabled);
        Assert.Equal(TutorialStageType.Moving, Tutorial.CurrentStage);
        Assert.Single(EngineScenes.Find<TutorialPoint>(), point => point.IsOn);
    }
}
