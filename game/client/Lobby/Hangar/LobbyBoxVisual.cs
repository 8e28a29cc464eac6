using Grimtread.Client.Art.Hangar;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>The reward box that drops into the hangar and falls open.</summary>
public sealed class LobbyBoxVisual : Component
{
    private const string IdleState = "idle";
    private const string DropTrigger = "drop";
    private const string OpenTrigger = "open";
    private const string AnimationFlag = "is_animation";
    private const float DropSeconds = 0.7f;
    private const float DropHeight = 7f;

    public static AnimatorGraph Graph { get; } = new AnimatorGraph()
        .State(IdleState, 0.1f, static (animator, _) => animator.Get<LobbyBoxVisual>()!.PoseIdle())
        .State(DropTrigger, DropSeconds, static (animator, t) => animator.Get<LobbyBoxVisual>()!.PoseDrop(t))
        .Event(DropSeconds / 2f, static animator => animator.Get<LobbyBoxAudio>()?.OnAnimationDropped())
        .State(OpenTrigger, 1f, static (animator, t) => animator.Get<LobbyBoxVisual>()!.PoseOpen(t), next: IdleState)
        .Change(null, DropTrigger, DropTrigger)
        .Change(null, OpenTrigger, OpenTrigger);

    public required Animator Animator { get; init; }

    public required LobbyVehicleVisual Visual { get; init; }

    public required IReadOnlyList<Transform> Walls { get; init; }

    public required Transform Lid { get; init; }

    /// <summary>Hides the box until it is dropped.</summary>
    public void AsAnimation()
    {
        Animator.SetBool(AnimationFlag, true);
        Animator.Play(IdleState);
    }

    public void Drop() => Animator.SetTrigger(DropTrigger);

    public void Open() => Animator.SetTrigger(OpenTrigger);

    private void PoseIdle()
    {
        Visual.Body.SetActive(!Animator.GetBool(AnimationFlag));
        Unfold(0f);
    }

    // Falls during the first half, and squashes and recovers during the second.
    private void PoseDrop(float t)
    {
        var fall = Math.Min(1f, t * 2f);
        var settle = Math.Max(0f, t * 2f - 1f);
        var squash = 0.16f * MathF.Sin(settle * 2f * MathF.PI) * (1f - settle);
        Visual.Body.SetActive(true);
        Visual.Opacity = 1f;
        Visual.Body.Transform.LocalPosition = Vector3.Up * (DropHeight * (1f - fall * fall));
        Visual.Body.Transform.LocalScale = new Vector3(1f + squash, 1f - squash, 1f + squash);
        Unfold(0f);
    }

    private void PoseOpen(float t)
    {
        Unfold(Math.Min(1f, t * 2.5f));
        Visual.Opacity = MathOperations.Clamp01(2f - t * 2f);
    }

    private void Unfold(float progress)
    {
        for (var side = 0; side < Walls.Count; side++)
        {
            var facing = Quaternion.Euler(0f, side * 90f, 0f);
            Walls[side].LocalPosition = facing * new Vector3(0f, 0.06f * progress, RewardBoxModel.HalfWidth);
            Walls[side].LocalRotation = facing * Quaternion.Euler(90f * Ease.OutCubic(progress), 0f, 0f);
        }

        Lid.LocalPosition = Vector3.Up * (RewardBoxModel.Height + 6f * Ease.OutQuad(progress));
        Lid.LocalRotation = Quaternion.Euler(50f * progress, 120f * progress, 0f);
    }
}
