/*
 * Turns the time left until the next activation into a ring fill, which it eases toward every
 * frame. The current fill lives in the ring's material, so the component keeps no copy of it.
 */
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Simulation.Entities;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>The view of a modifier area, with a ring that fills toward the area's next activation.</summary>
public sealed class GameModifierAreaBehaviour : Component, IEntityBehaviour
{
    private const float Smoothing = 5;
    private const float JumpThreshold = 0.5f;

    private static readonly ValueName Fill = "_Fill";

    public Renderer? TimerMeshRenderer;

    /// <summary>The next activation in global milliseconds.</summary>
    public long NextTimeStamp;

    /// <summary>Milliseconds between activations.</summary>
    public long DiffTimeStamp = 1;

    IEntity IEntityBehaviour.Entity { get; set; } = null!;

    protected override void OnCreated() => TimerMeshRenderer?.Material!.SetFloat(Fill, 0);

    protected override void OnUpdate()
    {
        var millisecondsLeft = NextTimeStamp - TimeInfo.GlobalTimestamp;
        // Once the time has passed, the ring keeps its last fill until NextTimeStamp is moved on.
        if (millisecondsLeft <= 0 || TimerMeshRenderer?.Material is not { } ring)
            return;

        // With 2500 ms left of 10000 the target is 1 - 0.25 = 0.75. DiffTimeStamp must not be 0.
        var (current, target) = (ring.GetFloat(Fill), 1 - (float)millisecondsLeft / DiffTimeStamp);
        // A new period drops the target from near 1 to near 0; that gap exceeds the threshold, so
        // the ring snaps back instead of draining slowly.
        var blend = MathF.Abs(target - current) > JumpThreshold ? 1 : FrameTime.Delta * Smoothing;
        ring.SetFloat(Fill, MathOperations.Lerp(current, target, blend));
    }
}
