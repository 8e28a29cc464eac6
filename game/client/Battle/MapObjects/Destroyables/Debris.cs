/*
 * Animates a set of fragments after a collision. ApplyCollision starts a topple, an explosion or
 * both, as the flags say; OnUpdate advances the topple and, once the age reaches TimeToCollapse,
 * sinks the whole object. OnCreated records the local poses, from which the topple blends and
 * which OnDisabled restores. Poses and fragments are matched by index, so CollisionDebris must be
 * filled before creation and keep its length and order.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Battle.MapObjects.Destroyables;

/// <summary>Fragments that topple or burst on a collision and later sink into the ground.</summary>
public sealed class Debris : Component
{
    public LoosePiece[] CollisionDebris = [];
    public bool Exploding = true;
    public float CollisionForce = 10;
    public float CollisionRadius = 1;
    public float UpwardsModifier = 1;
    public bool Falling;

    /// <summary>A fragment's toppling speed, in complete falls per second.</summary>
    public float FallingSpeed = 2;
    public bool Collapsing = true;

    /// <summary>Seconds from the activation until the fragments start to sink.</summary>
    public float TimeToCollapse = 9;

    /// <summary>The fragments' sinking speed, in units per second.</summary>
    public float CollapsingSpeed = 1;

    private (Vector3 Position, Quaternion Rotation)[] _initialPoses = [];
    private Quaternion _targetRotation;
    /// <summary>
    /// The value 1 means that no topple is running; ApplyCollision sets it to 0 to start one.
    /// </summary>
    private float _fallingProgress = 1;
    private float _age;

    public void ApplyCollision(Vector3 collisionPoint)
    {
        if (Falling)
        {
            // Face down, with the top pointing away from the collision.
            var away = -Transform.InverseTransformPoint(collisionPoint);
            // The direction is in local space, so the object's own rotation does not matter. A hit
            // at local (-1, 0, 0) gives away = (1, 0, 0) and a yaw of 90 degrees; one at (0, 0,
            // -1) gives a yaw of 0.
            _targetRotation = Quaternion.Euler(90, MathF.Atan2(away.x, away.z) * Vector2.Rad2Deg, 0);
            _fallingProgress = 0;
        }

        if (!Exploding)
            return;

        foreach (var piece in CollisionDebris)
            piece.Explode(CollisionForce, collisionPoint, CollisionRadius, UpwardsModifier);
    }

    protected override void OnCreated() =>
        _initialPoses = [.. CollisionDebris.Select(piece => (piece.Transform.LocalPosition, piece.Transform.LocalRotation))];

    /// <summary>
    /// An object that is enabled again gets the full time before it sinks.
    /// </summary>
    protected override void OnEnabled() => _age = 0;

    protected override void OnDisabled()
    {
        for (var i = 0; i < CollisionDebris.Length; i++)
        {
            var piece = CollisionDebris[i];
            // The piece is put to sleep before its pose is restored, so that its earlier motion
            // does not carry it off again.
            piece.Sleep();
            (piece.Transform.LocalPosition, piece.Transform.LocalRotation) = _initialPoses[i];
        }
    }

    protected override void OnUpdate()
    {
        _age += FrameTime.Delta;
        if (_fallingProgress < 1)
            Fall();
        if (!Collapsing || _age < TimeToCollapse)
            return;

        // Repeated in each sinking frame, so that the pieces go down with the object instead of
        // moving by themselves.
        foreach (var piece in CollisionDebris)
            piece.Sleep();
        Transform.Position -= Vector3.Up * (FrameTime.Delta * CollapsingSpeed);
    }

    private void Fall()
    {
        // The cap makes the last step land exactly on the target rotation. A FallingSpeed of 2
        // completes the fall in half a second.
        _fallingProgress = MathF.Min(_fallingProgress + FrameTime.Delta * FallingSpeed, 1);
        for (var i = 0; i < CollisionDebris.Length; i++)
            CollisionDebris[i].Transform.LocalRotation = Quaternion.Lerp(_initialPoses[i].Rotation, _targetRotation, _fallingProgress);
    }
}
