using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Vek.Core.Settings;
using Vek.Engine.Device;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Messages;

namespace EndToEnd.Tests.Client;

public sealed class OnlineBattleTests : ClientFixture
{
    [Fact]
    public void A_player_who_drops_out_of_an_online_battle_gets_back_into_it()
    {
        StartPlayerServers();
        DeviceInfo.UniqueId = DeveloperDevice; // the mode is locked for new players
        LaunchAfterTutorial();
        EnterLobby();
        var crowd = CreateCrowd();
        var ann = crowd.Add("ann");
        ann.EnterLobby(LobbyPort);

        MatchSettings.IsOnlineEnabled = true;
        Play(GameMode.TeamDeathmatch, MapConfig.Identifier.TeamDeathMatch01);
        crowd.WaitUntil(() => MatchMakingScenario.Instance.CurrentState == MatchMakingScenarioState.WaitBattleStart, "the hero is queued");
        ann.FindBattle(GameMode.TeamDeathmatch, MapConfig.Identifier.TeamDeathMatch01);
        var (passport, _) = ann.WaitForBattle();
        ann.JoinBattle(passport);
        ann.WaitFor<ReadyForBattleEvent>();
        ann.Send(new ConfirmConfigRequest());
        crowd.WaitUntil(() => BattleLifecycle.Instance.IsBattleStarted, "the battle starts");
        Assert.Equal(ConnectionProtocol.Udp, NetworkEngine.Instance.ConnectionConfig!.Protocol);
        Assert.NotNull(BattleConfigurationStorage.Instance.GetOpponent(ann.UserId));

        var timer = BattleLifecycle.Instance.RoundTimerController;
        crowd.WaitUntil(() => timer.RoundTimeLeft >= 0, "the end of the round is known");
        Assert.InRange(timer.RoundTimeLeft, 1, 600);

        NetworkEngine.Instance.Disconnect(DisconnectCode.Timeout);
        UI.GetWindow<DisconnectedWindow>()!.ButtonOk.Click();
        crowd.WaitUntil(() => IsInLobby || BattleLifecycle.Instance.IsBattleStarted, "the return");

        Assert.Equal(passport.Hash, MatchMakingScenario.Instance.DirectPassport?.Hash);
        Assert.NotNull(CharacterObjectManager.Instance.GetHeroCharacter());
    }
}
