using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Developer;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;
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

        Keyboard.Press(Key.LeftControl);
        Strike(client, Key.D);
        client.Host.Tap(FindButton("Cheats")!);
        client.StepSeconds(0.5f);
        client.Host.Tap(FindButton("Die")!);
        client.StepSeconds(0.5f);

        Assert.Equal(isDeveloper, hero.Health <= 0);
        Assert.Null(FindButton("Die"));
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

    private static Button? FindButton(string caption) => UIManager.Instance.GetWindow<BattleCheatWidget>()!.Object.AllInChildren<Button>()
        .Find(button => button.Object.InChildren<Text>()?.Value == caption);

    private static void Strike(TestClient client, Key key)
    {
        Keyboard.Press(key);
        Keyboard.Release(key);
        client.Step(2);
    }
}
