using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Cloud.Client.Inventory;

namespace Grimtread.Client.Tests.Session;

/// <summary>Tests entering a battle against a lobby server that stops responding at some point.</summary>
public sealed class MatchMakingTests : IDisposable
{
    private readonly TestLobby _lobby = new();

    public MatchMakingTests()
    {
        InventoryManager.Instance.IsIsolatedTutorial = false;
        _lobby.Requests.Clear();
        SceneManager.ProcessToBattleScene();
        _lobby.Client.RunUntil(() => _lobby.Requests.Exists(request => request is FindAloneGroupRequest));
        _lobby.Requests.RemoveAll(request => request is not FindAloneGroupRequest);
    }

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void An_unanswered_search_ends_after_three_seconds() => AssertLeavesAfter(3);

    [Fact]
    public void A_search_without_a_sign_of_a_group_ends_after_fifteen_seconds()
    {
        _lobby.Grant<FindAloneGroupResponse>();
        AssertLeavesAfter(15);
    }

    [Theory]
    [InlineData(1, 75)]
    [InlineData(0, 15)]
    public void A_group_that_never_gets_a_battle_server_is_given_up_and_sooner_when_it_is_full(int freeSeats, float seconds)
    {
        _lobby.Grant<FindAloneGroupResponse>();
        var members = BattleLifecycle.Instance.MapConfig.MaxPlayers - freeSeats;
        var pending = new MatchMakingPendingEvent { IsGlobalMatchMaking = { Value = false } };
        pending.PendingOpponents.SetValues(Enumerable.Repeat(new PendingOpponent { PlayerName = "" }, members));
        _lobby.Send(pending);

        AssertLeavesAfter(seconds);
    }

    private void AssertLeavesAfter(float seconds)
    {
        _lobby.Client.StepSeconds(seconds - 0.5f);
        Assert.Equal(SceneName.BattleScene, SceneManager.CurrentScene);

        _lobby.Client.RunUntil(() => SceneManager.CurrentScene == SceneName.LoadingScene, maxSeconds: 1);
        Assert.Equal(MatchMakingScenarioState.Idle, MatchMakingScenario.Instance.CurrentState);
    }
}
