using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;
using Vek.Testing;

namespace Vek.Engine.Tests.Templates;

public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public TemplateTests()
    {
        ObjectTemplates.Register<Card>(() =>
        {
            var root = new SceneObject("card");
            var card = root.Add<Card>();
            card.Badge = new SceneObject("badge", root.Transform);
            card.Rows.Add(new SceneObject("row", root.Transform).Add(new Row { Card = card }));
            card.Slot = new Slot { Holder = card.Badge };
            return root;
        });
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_template_is_activated_only_after_it_is_fully_built_and_placed()
    {
        var list = new SceneObject("list").Transform;

        var card = ObjectTemplates.Create<Card>(list)!;

        Assert.Equal("badge, 1 row, in list", card.SeenAtStart);
        Assert.Equal(list, card.Transform.Parent);
    }

    [Fact]
    public void A_missing_template_is_reported_and_returns_null()
    {
        using var log = new LogCapture();

        Assert.Null(ObjectTemplates.Create("shell"));

        Assert.Contains("no template \"shell\"", Assert.Single(log.Errors));
    }

    [Fact]
    public void A_failing_template_leaves_no_objects_and_an_unset_reference_is_detected()
    {
        ObjectTemplates.Register("broken", () =>
        {
            new SceneObject("half").Add<Row>();
            throw new FormatException();
        });
        Assert.Throws<FormatException>(() => ObjectTemplates.Create("broken"));
        Assert.Empty(EngineScenes.Find<Row>(includeInactive: true));

        var row = new SceneObject("row").Add<Row>();
        Assert.Equal(["Row.Label on \"row\""], TemplateCheck.MissingReferences(row.Object));
    }

    [Fact]
    public void A_clone_remaps_internal_references_and_keeps_external_ones()
    {
        var list = new SceneObject("list").Transform;
        var original = ObjectTemplates.Create<Card>(list)!;
        original.Outside = list.Object;
        original.Badge!.SetActive(false);
        original.Rows.Add(null!);
        new SceneObject("old", original.Transform).Destroy();

        var copy = original.Object.Copy().Get<Card>()!;

        Assert.Equal(list, copy.Transform.Parent);
        Assert.Equal("badge, 2 row, in list", copy.SeenAtStart);
        Assert.Equal(copy.Transform, copy.Badge!.Transform.Parent);
        Assert.False(copy.Badge.IsActive);
        Assert.Equal(copy, copy.Rows[0].Card);
        Assert.Equal(copy.Badge, copy.Slot!.Holder);
        Assert.Equal(list.Object, copy.Outside);
        Assert.Equal(2, copy.Transform.ChildCount);
        Assert.NotSame(original.Rows, copy.Rows);
    }

    private sealed class Card : Component
    {
        public SceneObject? Badge { get; set; }

        public SceneObject? Outside { get; set; }

        public List<Row> Rows { get; set; } = [];

        public Slot? Slot { get; set; }

        [NotCopied]
        public string SeenAtStart { get; set; } = "";

        protected override void OnCreated() => SeenAtStart = $"{Badge?.Name}, {Rows.Count} row, in {Transform.Parent?.Object.Name}";
    }

    private sealed class Row : Component
    {
        public SceneObject Label = null!;

        public Card? Card { get; set; }
    }

    [Copied]
    private sealed class Slot
    {
        public SceneObject? Holder { get; set; }
    }
}
