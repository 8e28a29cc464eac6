/*
 * Orders two colliders by Number, so that both argument orders give an equal value, usable as one
 * key.
 */
namespace Vek.Engine.Physics;

/// <summary>An unordered pair of colliders.</summary>
internal readonly record struct ColliderPair
{
    private ColliderPair(Collider a, Collider b) => (A, B) = (a, b);

    public Collider A { get; }

    public Collider B { get; }

    public static ColliderPair Of(Collider a, Collider b) => a.Number < b.Number ? new ColliderPair(a, b) : new ColliderPair(b, a);
}
