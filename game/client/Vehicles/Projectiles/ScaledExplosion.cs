using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>An explosion whose art is scaled to its damage radius.</summary>
public abstract class ScaledExplosion : Explosion
{
    /// <summary>The art's diameter at scale 1.</summary>
    public float ScaleFactor = 1f;

    public Transform[] ScaleItems = [];

    public void Setup(float radius)
    {
        foreach (var item in ScaleItems)
            item.LocalScale = Vector3.One * (2f * radius / ScaleFactor);
    }
}
