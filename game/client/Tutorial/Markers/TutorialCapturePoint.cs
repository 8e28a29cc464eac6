using Grimtread.Client.Platform.Audio;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Raised when the hero drives onto or off the marked control point.</summary>
public sealed class TutorialCapturePointEvent(bool isOnPoint) : Event
{
    public bool IsOnPoint => isOnPoint;
}

/// <summary>Marks a control point in the sectors tutorial.</summary>
public sealed class TutorialCapturePoint : Component
{
    public required MarkerAnimator Animator;
    public required TwoPointLine Line;

    // A vehicle has several colliders; it has left when the last one has.
    private readonly HashSet<Collider> _heroColliders = [];

    public float Distance => Line.Distance;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!TutorialMarkers.IsHero(other) || !_heroColliders.Add(other) || _heroColliders.Count > 1)
            return;
        Sounds.Play(Sounds.Clips.CheckPoint);
        SetOnPoint(true);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (_heroColliders.Remove(other) && _heroColliders.Count == 0)
            SetOnPoint(false);
    }

    // A destroyed vehicle leaves without an exit event.
    protected override void OnFixedStep()
    {
        if (_heroColliders.RemoveWhere(static collider => !collider.IsOn) > 0 && _heroColliders.Count == 0)
            SetOnPoint(false);
    }

    protected override void OnDisabled()
    {
        if (_heroColliders.Count > 0)
            SetOnPoint(false);
        _heroColliders.Clear();
    }

    private void SetOnPoint(bool isOnPoint)
    {
        Animator.IsShowing = !isOnPoint;
        new TutorialCapturePointEvent(isOnPoint).Launch();
    }
}
