/*
 * Checks that windows, registry entries, templates and sounds fit together. Problems are gathered
 * in one list and asserted at the end, so that a single run shows them all.
 */
using Grimtread.Client.App;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Platform.Audio;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests;

public sealed class AssetTests
{
    [Fact]
    public void Every_window_and_registry_entry_has_a_template_and_every_template_has_its_references_art_and_sounds()
    {
        using var client = TestClient.WithProfile();
        var windows = typeof(ClientBootstrap).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract);
        object[] registries = [AmmoRegistry.Instance!, EffectsRegistry.Instance!, ExplosionsRegistry.Instance!, UnitsRegistry.Instance!];
        // Registry properties hold template names. Values that are null or not strings are dropped
        // by OfType below.
        var entries = registries.SelectMany(registry => registry.GetType().GetProperties().Select(entry => entry.GetValue(registry)));

        var problems = windows.Select(type => type.Name).Concat(entries.OfType<string>())
            .Where(name => !ObjectTemplates.Has(name)).Select(name => $"no template {name}").ToList();
        var shelf = new SceneObject("shelf");
        shelf.SetActive(false); // outside their scenes the objects must not run
        // The list is a snapshot, so creating objects can't disturb the loop.
        foreach (var name in ObjectTemplates.Names.ToList())
            problems.AddRange(TemplateCheck.MissingReferences(ObjectTemplates.Create(name, shelf.Transform)!));

        problems.AddRange(typeof(AudioClipsSettings).GetProperties().Where(clip => clip.GetValue(Sounds.Clips) == null)
            .Select(clip => $"no sound {clip.Name}"));

        // Read last, because creating the templates may log errors without throwing.
        problems.AddRange(client.Log.Errors);
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }
}
