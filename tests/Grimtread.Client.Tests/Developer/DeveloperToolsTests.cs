using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Developer;
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Device;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Developer;

public sealed class DeveloperToolsTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_cheat_panel_needs_control_and_d_and_works_only_for_a_developer(bool isDeveloper)
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.TeamDeathmatch) { BotCount = 1 });
        LocalProfile.Instance.User.SetAccessData(isDeveloper, isGameMaster: false);
        client.StepSeconds(5);
        var hero = TestBattle.Hero.Character;
        Strike(client, Key.D);
        Assert.Null(FindButton("Cheats"));
        Assert.False(StatisticsOverlayWidget.IsInstantiated);

        Keyboard.Press(Key.LeftControl);
        Strike(client, Key.D);
        client.Host.Tap(FindButton("Cheats")!);
        client.StepSeconds(0.5f);
        client.Host.Tap(FindButton("Die")!);
        client.StepSeconds(0.5f);

        Assert.Equal(isDeveloper, hero.Health <= 0);
        Assert.Null(FindButton("Die"));
        Assert.True(StatisticsOverlayWidget.IsInstantiated);

        Strike(client, Key.D);
        Assert.False(StatisticsOverlayWidget.IsInstantiated);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_lobby_cheats_change_the_device_only_for_a_developer(bool isDeveloper)
    {
        using var lobby = new TestLobby();
        LocalProfile.Instance.User.SetAccessData(isDeveloper, isGameMaster: false);
        var panel = lobby.Show<LobbyCheatWidget>();
        var deviceId = DeviceId.Value;

        panel.ShowContent();
        lobby.Click(FindButton(panel, "Open all")!);
        Assert.Equal(isDeveloper, InternalLocalProfile.IsGameModePresented(GameMode.BattleRoyal));
        panel.ShowContent();
        lobby.Click(FindButton(panel, "Reset and quit")!);
        Assert.Equal(isDeveloper, DeviceId.Value != deviceId);
    }

    [Theory]
    [InlineData(true, "id")]
    [InlineData(false, null)]
    public void A_social_id_is_stored_only_when_the_merge_succeeds(bool isMerged, string? stored)
    {
        using var lobby = new TestLobby();
        TestBattle.SkipLoadingScene();
        var conflict = new AuthorizationBinderResponse { BindingResult = { Value = (byte)SocialBindingResult.CanMerge } };
        var window = lobby.Show<TestAuthorizationBindingResultWindow>(new TestAuthorizationBindingResult(conflict, "", "id"));
        lobby.Click(window.ButtonMergeWithMe);

        lobby.Respond<AuthorizationMergeResponse>(response => response.Result.Value = isMerged);
        Assert.Equal(stored, LocalStorage.GetGoogleId());
    }

    [Fact]
    public void A_graph_draws_the_mean_of_set_values_and_the_sum_of_added_ones()
    {
        using var host = new HeadlessHost();
        var graph = CustomGraph.Create(UIKit.CreateCanvas().Transform, "test", cautionValue: 100);

        graph.SetValue(1);
        graph.SetValue(2);
        graph.Apply();
        graph.SetValue(0);
        graph.AddValue(300);
        graph.AddValue(20);
        graph.Apply();

        Assert.Equal([1f, 320f], graph.Values[^2..]);
    }

    private static Button? FindButton(string caption) => FindButton(UIManager.Instance.GetWindow<BattleCheatWidget>()!, caption);

    private static Button? FindButton(Window panel, string caption) =>
        panel.Object.AllInChildren<Button>().Find(button => button.Object.InChildren<Text>()?.Value == caption);

    private static void Strike(TestClient client, Key key)
    {
        Keyboard.Press(key);
        Keyboard.Release(key);
        client.Step(2);
    }
}
