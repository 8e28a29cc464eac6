using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>A line of arrows on the ground that run from the hero's vehicle to a marker.</summary>
public sealed class TwoPointLine : Component
{
    private const float UnboundDistance = 9999.9f;
    private const float Width = 1.3f;
    private static readonly ValueName LengthName = "_Length";

    public required Transform Marker;
    public required MeshRenderer Renderer;

    /// <summary>The part of the line next to the marker that is left out, in units.</summary>
    public float Gap;

    /// <summary>The distance between marker and hero; very large while the hero has no vehicle.</summary>
    public float Distance => Hero is { } hero ? (hero.Position - Marker.Position).Length : UnboundDistance;

    private static Transform? Hero => CharacterObjectManager.Instance.GetHeroCharacter()?.Transform;

    protected override void OnLateUpdate()
    {
        var delta = Hero is { } hero ? (Marker.Position - hero.Position).ToVector2() : Vector2.Zero;
        var length = delta.Length - Gap;
        Renderer.IsEnabled = length > 0f;
        if (!Renderer.IsEnabled)
            return;
        Transform.Position = (Marker.Position.ToVector2() - delta.Normalized * (Gap + length / 2f)).ToVector3();
        Transform.Forward = delta.ToVector3();
        Transform.LocalScale = new Vector3(Width, 1f, length);
        Renderer.Material!.SetFloat(LengthName, length);
    }
}
