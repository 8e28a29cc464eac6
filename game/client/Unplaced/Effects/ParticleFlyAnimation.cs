/*
 * Sends copies of a template from a start point to a target by way of a random scatter.
 * ShowAnimation settles the three inputs, then makes and launches each particle separately. A
 * flight keeps its state in its own sequence, which is why flights can overlap; only the arrival
 * sound is shared.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>The start, target and template of flying particles. Null entries take the defaults.</summary>
public sealed record ParticlesFlyProcessParams(
    Transform? StartTransform = null, Transform? TargetTransform = null, SceneObject? ParticleTemplate = null)
{
    /// <summary>
    /// Falls back entry by entry: a caller who passes just a target keeps the default start and
    /// template.
    /// </summary>
    public ParticlesFlyProcessParams FillDefault(ParticlesFlyProcessParams defaultParams) => new(
        StartTransform ?? defaultParams.StartTransform,
        TargetTransform ?? defaultParams.TargetTransform,
        ParticleTemplate ?? defaultParams.ParticleTemplate);
}

/// <summary>Scatters particles around a start point and then flies them into a target. Several flights may run at once.</summary>
public sealed class ParticleFlyAnimation : Component
{
    /// <summary>
    /// Read when a particle lands, so a change also affects particles already in the air.
    /// </summary>
    private AudioClipInfo? _particleSound;

    /// <summary>Raised with the number of particles that have just arrived.</summary>
    public event Action<int>? OnParticleOnPlace;

    public required ParticlesFlyProcessParams DefaultParams { get; init; }

    public required Transform AnimationRoot { get; init; }

    /// <summary>Seconds of each of the two phases.</summary>
    public float Duration { get; init; } = 0.45f;

    public float CircleRadius { get; init; } = 90f;

    public void SetParticleSound(AudioClipInfo? sound) => _particleSound = sound;

    public void ShowAnimation(int count, ParticlesFlyProcessParams? processParams = null)
    {
        var (start, target, template) = processParams?.FillDefault(DefaultParams) ?? DefaultParams;
        // Checked before any copy is made, so a missing input leaves no stray particles behind.
        if (start == null || target == null || template == null)
            throw new ArgumentException("A particle flight needs a start, a target and a template.", nameof(processParams));

        // Positions are read at launch, so particles do not follow a start or target that moves
        // later. A count of zero or less launches nothing.
        for (var i = 0; i < count; i++)
            Fly(CreateParticle(template), start.Position, target.Position);
    }

    private Transform CreateParticle(SceneObject template)
    {
        var particle = template.Copy(AnimationRoot).Transform;
        // Only the template's root object is wanted. The children are copied to an array first,
        // because destroying them may change the collection being walked.
        foreach (var child in particle.Children.ToArray())
            child.Object.Destroy();
        return particle;
    }

    private void Fly(Transform particle, Vector3 start, Vector3 target)
    {
        // Picks a point within CircleRadius of the start: (0.5, 0) with the default radius of 90
        // lands 45 units to the right.
        var offset = ScreenMath.RandomInUnitCircle() * CircleRadius;
        particle.Position = start;
        // Each Join runs beside the Append before it, giving two phases of move plus scale, 0.9
        // seconds in all by default. The scales are absolute, so a particle ends at 1 whatever the
        // template's scale.
        new Sequence(particle)
            .Append(particle.TweenPosition(start + new Vector3(offset.x, offset.y, 0f), Duration))
            .Join(particle.TweenScale(1.2f, Duration))
            .Append(particle.TweenPosition(target, Duration))
            .Join(particle.TweenScale(1f, Duration))
            .OnComplete(() =>
            {
                particle.Object.Destroy();
                Sounds.Play(_particleSound);
                // Each particle has its own sequence and reports itself alone, so subscribers add
                // up the ones.
                OnParticleOnPlace?.Invoke(1);
            });
    }
}
