using Grimtread.Client.Platform.Audio;
using Vek.Engine.Particles;
using Vek.Engine.Physics;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>A waypoint that the hero must drive to.</summary>
public sealed class TutorialPoint : TutorialBehaviour
{
    /// <summary>The effect for reaching the point. It is not a child of the marker, which is hidden at that moment.</summary>
    public required ParticleSystem ReachedEffect { get; init; }

    private readonly TutorialManager _manager = TutorialManager.Instance;

    public override void Configurate()
    {
        _manager.RegisterTutorialBehaviour(this);
        base.Configurate();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // A vehicle has several colliders, which can enter in the same step.
        if (!Object.IsActive || !TutorialMarkers.IsHero(other))
            return;
        ReachedEffect.Object.SetActive(true);
        Sounds.Play(Sounds.Clips.CheckPoint);
        OnStepComplete?.Invoke();
    }

    protected override void OnDestroyed() => _manager.UnregisterTutorialBehaviour(this);
}
