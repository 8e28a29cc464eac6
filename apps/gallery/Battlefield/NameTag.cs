/*
 * Builds a health bar with a name above it on the canvas and, once vehicles and camera have moved,
 * puts it at the screen position over its fighter.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Gallery.Battlefield;

/// <summary>Name and health over a vehicle.</summary>
[CallbackOrder(10)] // after the camera has moved
public sealed class NameTag : Component
{
    private Slider _health = null!;

    public required Fighter Fighter { get; init; }

    public static void Create(RectTransform canvas, Fighter fighter) =>
        new SceneObject(fighter.Name, canvas).Add(new NameTag { Fighter = fighter });

    protected override void OnCreated()
    {
        var color = Fighter.Color;
        // The fighter's colour alone decides: it must equal the theme's own or ally colour, or the
        // bar is red.
        _health = UIFactory.Bar(Transform, color == Theme.OwnVehicle ? "bar-gold" : color == Theme.Ally ? "bar-blue" : "bar-red");
        _health.Rect.Size = new Vector2(color == Theme.OwnVehicle ? 140f : 112f, 20f);
        var name = UIFactory.Label(Transform, Fighter.Name, Theme.Small, Theme.TextStrong);
        (name.Font, name.OutlineWidth) = (Font.Black, 2.5f);
        name.Rect.Size = new Vector2(200f, 30f);
        name.Rect.AnchoredPosition = new Vector2(0f, 26f);
    }

    protected override void OnLateUpdate()
    {
        // Needs a main camera in each frame. The point is 2.7 units above the vehicle's origin.
        var at = Camera.Main!.WorldToScreen(Fighter.Transform.Position + new Vector3(0f, 2.7f, 0f));
        // Drops the depth, so that the tag stays flat on the canvas.
        Transform.Position = new Vector3(at.x, at.y, 0f);
        _health.Value = Fighter.Health;
    }
}
