using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>A shape that meets others: solid, or a trigger that only reports who comes and goes.</summary>
public abstract class Collider : Component
{
    public bool IsTrigger { get; set; }
}
