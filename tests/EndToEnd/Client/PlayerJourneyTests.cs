using Grimtread.Client.App.Loading;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Tutorials;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Client.Players;
using Vek.Core.Texts;
using Vek.Network;

namespace EndToEnd.Tests.Client;

public sealed class PlayerJourneyTests : ClientFixture
{
    [Fact]
    public void A_new_player_goes_through_the_first_battle_and_a_wave_battle_and_finds_the_result_after_a_restart()
    {
        StartPlayerServers();
        Client.Launch();
        Client.RunUntil(UI.IsWindowOpened<PrivacyPolicyWindow>);
        UI.GetWindow<PrivacyPolicyWindow>()!.ButtonApply.Click();
        Client.WaitUntil(() => BattleLifecycle.Instance.IsBattleStarted);
        Assert.Equal((GameMode.Tutorial, false), (BattleLifecycle.Instance.GameMode, InventoryManager.Instance.IsIsolatedTutorial));

        LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Completed;
        BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose);
        Client.WaitUntil(() => IsInLobby);
        var userId = Hero.Instance.UserId;

        LocalProfile.Instance.User.SetAccessData(isDeveloper: true, isGameMaster: false);
        Play(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        Client.WaitUntil(() => BattleLifecycle.Instance.IsBattleStarted);
        new BattleCheatRequest { Code = { Value = (byte)CheatType.BattleDie } }.Send();
        Client.WaitUntil(() => BattleLifecycle.Instance.RoundState == RoundState.Results);
        BattleServer.WaitFor("OnSaveBattleResultRequest userId = " + userId);

        RestartClient();
        Client.WaitUntil(() => IsInLobby);
        Assert.False(HasLogged("matchmaking scenario"));
        Assert.Equal((userId, 1), (Hero.Instance.UserId, LocalProfile.Instance.Statistics.TotalBattlesPlayed.Value));
    }

    [Fact]
    public void Retrying_works_once_the_servers_are_there_and_the_lobby_survives_a_language_change_and_reports_their_loss()
    {
        LaunchAfterTutorial();
        Client.WaitUntil(UI.IsWindowOpened<LoadingErrorWindow>);
        var error = UI.GetWindow<LoadingErrorWindow>()!;
        Assert.Equal(Localization.Get("[ui_error_window_code_master_no_servers]"), error.Message.Value);

        StartPlayerServers();
        error.ButtonRetry.Click();
        Client.WaitUntil(() => IsInLobby);

        var english = Localization.Get("[ui_play]");
        LanguageWindow.SetLanguage(LanguageType.German);
        Client.WaitUntil(() => IsInLobby);
        Assert.NotEqual(english, Localization.Get("[ui_play]"));

        Lobby.End("TERM");
        Client.WaitUntil(UI.IsWindowOpened<DisconnectedWindow>);
    }
}
