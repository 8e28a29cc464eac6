/*
 * Builds a health bar with a name above it on the canvas and keeps it over a fighter on the
 * screen. Create sets the fighter and colour before the component is added, so OnCreated can size
 * and tint the parts. After that, OnLateUpdate reads position and health anew in each frame, so
 * nobody has to report a change.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Interface;
using Vek.Engine.Objects;

namespace Vek.Engine.Shown.Battlefield;

/// <summary>Name and health over a vehicle.</summary>
[CallbackOrder(10)] // after the camera has moved
public sealed class NameTag : Component
{
    private Image _health = null!;

    public required Fighter Fighter { get; init; }

    public required Color Color { get; init; }

    public static void Create(RectTransform canvas, Fighter fighter, Color color) =>
        new SceneObject(fighter.Name, canvas).Add(new NameTag { Fighter = fighter, Color = color });

    protected override void OnCreated()
    {
        var width = Fighter.Name == "YOU" ? 132f : 104f;
        // The backing comes first, under the rest, and is 8 larger both ways, which leaves an edge
        // of 4 around the bar.
        Bar(width + 8f, 20f, Color.Hex("#161A21").WithAlpha(0.85f));
        _health = Bar(width, 12f, Color);
        _health.Fill = ImageFill.Horizontal;
        // Three marks cut the bar into quarters: at a width of 104 they stand at -26, 0 and 26.
        for (var i = 1; i < 4; i++)
            Bar(2f, 12f, Color.Hex("#161A21").WithAlpha(0.5f)).Rect.AnchoredPosition = new Vector2(width * (i / 4f - 0.5f), 0f);

        var name = new SceneObject("name", Transform).Add(new Text
        {
            Value = Fighter.Name, Font = Font.Black, FontSize = 24f, Color = Color.Hex("#F4F1EA"), OutlineWidth = 2f,
            CatchesPointer = false,
        });
        name.Rect.Size = new Vector2(200f, 30f);
        name.Rect.AnchoredPosition = new Vector2(0f, 26f);
    }

    protected override void OnLateUpdate()
    {
        // The point lies 2.7 above the position of the fighter in the world, so the gap on the
        // screen changes with the camera distance.
        var at = Camera.Main!.WorldToScreen(Fighter.Transform.Position + new Vector3(0f, 2.7f, 0f));
        Transform.Position = new Vector3(at.x, at.y, 0f);
        _health.FillAmount = Fighter.Health;
    }

    private Image Bar(float width, float height, Color color)
    {
        var bar = new SceneObject("bar", Transform).Add(new Image { Color = color, CatchesPointer = false });
        bar.Rect.Size = new Vector2(width, height);
        return bar;
    }
}
