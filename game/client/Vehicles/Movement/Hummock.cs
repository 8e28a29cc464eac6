using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>A low bump on the map: an oriented rectangle, sized by the object's scale, that lifts the meshes of vehicles on it.</summary>
public sealed class Hummock : Component
{
    private Rectangle _footprint = null!;

    public float HummockHeight { get; private set; }

    public bool IsColliderContainsPoints(Vector2 point) => _footprint.Contains(point);

    protected override void OnCreated()
    {
        HummockHeight = MathF.Max(0f, Transform.Position.y + Transform.LocalScale.y / 2f);
        _footprint = new Rectangle(
            Transform.Position.ToVector2(), Transform.LocalScale.ToVector2(), Vector2.Up.Rotated(-Transform.LocalEulerAngles.y));
    }
}
