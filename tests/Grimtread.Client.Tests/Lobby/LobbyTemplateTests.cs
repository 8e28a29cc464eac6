using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.TrophyRoad;
using Vek.Engine.Drawing;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Lobby;

public sealed class LobbyTemplateTests
{
    [Fact]
    public void Every_template_of_the_lobby_and_the_kit_has_its_references_and_texts()
    {
        using var lobby = new TestLobby();
        var errors = lobby.Client.Log.Errors.Count();
        var types = typeof(LobbyTemplates).Assembly.GetTypes()
            .Where(type => type.Namespace?.Split('.') is [_, _, "Lobby" or "UI", ..] && !type.IsAbstract)
            .Where(type => type.IsSubclassOf(typeof(Window)) || ObjectTemplates.Has(type.Name));
        foreach (var type in types)
        {
            var made = ObjectTemplates.Create(type.Name, UIManager.Instance.WindowTransform);
            Assert.True(made != null, $"{type.Name} has no template");
            Assert.Empty(TemplateCheck.MissingReferences(made));
            Assert.DoesNotContain(made.AllInChildren<Text>(), text => text.Value.StartsWith('['));
        }

        Assert.Empty(lobby.Client.Log.Errors.Skip(errors));
    }

    [Fact]
    public void A_lobby_that_was_left_keeps_no_window_or_material_alive()
    {
        using var client = TestClient.WithProfile();
        SandboxLobby.LoadProfile();
        var firstVisit = Visit(client);
        Visit(client);
        GC.Collect();

        Assert.Empty(firstVisit.Select(reference => reference.Target).OfType<object>().Select(kept => kept.ToString()).Distinct());
    }

    private static List<WeakReference> Visit(TestClient client)
    {
        TestLobby.Enter(client);
        UIManager.Instance.Show<LobbyTrophyWindow>();
        client.StepSeconds(0.5f);
        var materials = EngineScenes.Find<Renderer>().Select(renderer => renderer.DrawnMaterial)
            .Where(material => material?.IsCopy == true);
        return [.. materials.Concat<object?>(EngineScenes.Find<Window>(includeInactive: true)).Select(part => new WeakReference(part))];
    }
}
