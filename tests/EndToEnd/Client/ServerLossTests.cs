using Grimtread.Client.App.Loading;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Cloud.Client;
using Vek.Engine.Storage;

namespace EndToEnd.Tests.Client;

public sealed class ServerLossTests : ClientFixture
{
    [Theory]
    [InlineData("lobby", "find alone group request sent")]
    [InlineData("battle", "on matchmaking battle event")]
    public void A_server_killed_on_the_way_into_a_battle_ends_in_the_lobby_or_an_error_window(string victim, string step)
    {
        StartPlayerServers();
        LaunchAfterTutorial();
        Client.WaitUntil(() => IsInLobby);
        Play(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        Client.WaitUntil(() => HasLogged(step));

        (victim == "lobby" ? Lobby : BattleServer).Kill();

        Client.WaitUntil(() => IsInLobby || UI.IsWindowOpened<LoadingErrorWindow>());
        Assert.Equal(victim != "lobby", IsInLobby);
        Assert.Equal(MatchMakingScenarioState.Idle, MatchMakingScenario.Instance.CurrentState);
    }

    [Fact]
    public void A_new_player_whose_first_battle_gets_no_server_plays_it_offline()
    {
        StartPlayerServers();
        BattleServer.Kill();
        StoredSettings.SetInt("isApplied", 1);
        Client.Launch();
        Client.WaitUntil(() => HasLogged("find alone group request sent"));

        // Stands in for the search's time-out, which takes over a minute.
        MatchMakingScenario.Instance.Stop();

        Client.WaitUntil(() => BattleLifecycle.Instance.IsBattleStarted);
        Assert.True(InventoryManager.Instance.IsIsolatedTutorial);
    }
}
