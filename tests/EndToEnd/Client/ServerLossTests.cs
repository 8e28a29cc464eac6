using Dapper;
using Grimtread.Client.App.Loading;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Offline;
using Microsoft.Data.Sqlite;
using Vek.Cloud.Client.Inventory;
using Vek.Engine.Storage;
using Vek.Network;
using Vek.Toolkit.Device;

namespace EndToEnd.Tests.Client;

public sealed class ServerLossTests : ClientFixture
{
    // No server stores the result of a battle that it can't find.
    private const string HideBattles = "UPDATE documents SET token = '-' || token";
    private const string ShowBattles = "UPDATE documents SET token = substr(token, 2)";

    [Theory]
    [InlineData("lobby", "find alone group request sent")]
    [InlineData("battle", "on matchmaking battle event")]
    public void A_server_killed_on_the_way_into_a_battle_ends_in_the_lobby_or_an_error_window(string victim, string step)
    {
        StartPlayerServers();
        LaunchAfterTutorial();
        EnterLobby();
        Play(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        Client.WaitUntil(() => HasLogged(step));

        (victim == "lobby" ? Lobby : BattleServer).Kill();

        Client.WaitUntil(() => IsInLobby || UI.IsWindowOpened<LoadingErrorWindow>());
        Assert.Equal(victim != "lobby", IsInLobby);
        Assert.Equal(MatchMakingScenarioState.Idle, MatchMakingScenario.Instance.CurrentState);
        if (IsInLobby)
            Client.WaitUntil(UI.IsWindowOpened<BattleInfoWindow>);
    }

    [Fact]
    public void A_solo_battle_that_ends_while_its_battle_server_is_down_counts_once_the_server_stores_it()
    {
        StartSoloBattle();
        var port = OfflineModeCache.RoomPassport!.PortUdp;

        BattleServer.End("TERM");
        Client.WaitUntil(() => HasLogged("Communication with the server was gone"));
        new BattleCheatRequest { Code = { Value = (byte)CheatType.BattleDie } }.Send();
        Client.WaitUntil(() => SupportOfflineModeManager.Instance.IsResultPending);
        Execute(HideBattles);
        var server = Servers.RestartBattleServer(port);
        Client.WaitUntil(() => server.Output.Contains("no offline battle proven"));
        Execute(ShowBattles);
        Client.WaitUntil(() => !SupportOfflineModeManager.Instance.IsResultPending);

        BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose);
        Client.WaitUntil(() => IsInLobby);
        Assert.Equal(1, LocalProfile.Instance.Statistics.TotalBattlesPlayed.Value);
    }

    [Fact]
    public void A_solo_result_that_no_server_has_stored_when_the_game_is_closed_counts_once_after_the_next_start()
    {
        StartSoloBattle();
        BattleServer.Kill();
        new BattleCheatRequest { Code = { Value = (byte)CheatType.BattleDie } }.Send();
        Client.WaitUntil(() => SupportOfflineModeManager.Instance.IsResultPending);

        Execute(HideBattles);
        RestartClient();
        Client.WaitUntil(() => HasLogged("sent, stored = False"));
        Execute(ShowBattles);

        for (var start = 0; start < 2; start++)
        {
            RestartClient();
            Client.WaitUntil(() => IsInLobby && LocalProfile.Instance.Statistics.TotalBattlesPlayed.ValueOrDefault == 1);
        }
    }

    [Fact]
    public void A_solo_battle_counts_although_the_player_has_logged_in_on_a_second_device_meanwhile()
    {
        StartSoloBattle();
        using var crowd = CreateCrowd();
        crowd.Add(DeviceId.Value).EnterLobby(LobbyPort);
        new BattleCheatRequest { Code = { Value = (byte)CheatType.BattleDie } }.Send();
        Client.WaitUntil(() => HasLogged("support offline mode :: save results"));

        BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose);
        Client.WaitUntil(() => IsInLobby && LocalProfile.Instance.Statistics.TotalBattlesPlayed.ValueOrDefault == 1);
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

    private void Execute(string statement)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(Servers.Home, "backend.db")};Pooling=false");
        database.Execute(statement);
    }

    private void StartSoloBattle()
    {
        StartPlayerServers();
        LaunchAfterTutorial();
        EnterLobby();
        LocalProfile.Instance.User.SetAccessData(isDeveloper: true, isGameMaster: false);
        Play(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        Client.WaitUntil(() => BattleLifecycle.Instance.IsBattleStarted);
    }
}
