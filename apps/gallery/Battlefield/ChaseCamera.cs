/*
 * Keeps a smoothed focus point near the target and places the camera at a fixed offset from it,
 * after the frame's updates.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Gallery.Battlefield;

/// <summary>Looks down on a vehicle at a slant and follows it softly.</summary>
[CallbackOrder(-10)]
public sealed class ChaseCamera : Component
{
    private static readonly Vector3 Offset = new(0f, 19.5f, -15f);

    private Vector3 _focus;

    public required Transform Target { get; init; }

    protected override void OnStarted() => _focus = Target.Position;

    protected override void OnLateUpdate()
    {
        // Covers a share of the remaining way, about a thirtieth per frame at 60 frames a second.
        _focus = Vector3.Lerp(_focus, Target.Position + Target.Forward * 1.5f, 2f * FrameTime.Delta);
        Transform.Position = _focus + Offset;
        Transform.LookAt(_focus + new Vector3(0f, 0f, 1.4f));
    }
}
