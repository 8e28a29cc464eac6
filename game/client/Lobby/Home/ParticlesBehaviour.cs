/*
 * Plays a burst from a fixed pool of child rectangles. OnCreated collects and hides them; Play
 * puts the pool back in its resting state, then starts one PlayParticle per chosen child and
 * returns a task for all of them. Each particle shows itself, scatters, jumps, punches its scale
 * and hides again.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Home;

/// <summary>Scatters its children one after another and lets each jump to a target.</summary>
public sealed class ParticlesBehaviour : Component
{
    private RectTransform[] _particles = [];

    /// <summary>Plays <paramref name="count"/> + 1 particles, as far as there are children, and completes when all have landed.</summary>
    public Task Play(int count, RectTransform target)
    {
        Reset();
        return Task.WhenAll(_particles.Take(count + 1).Select((particle, index) => PlayParticle(particle, index, target)));
    }

    public void Reset()
    {
        foreach (var particle in _particles)
        {
            (particle.LocalScale, particle.AnchoredPosition) = (Vector3.One, Vector2.Zero);
            particle.Object.SetActive(false);
        }
    }

    protected override void OnCreated()
    {
        // The pool is filled only here, so children added later take no part.
        _particles = [.. Transform.Children.OfType<RectTransform>()];
        Reset();
    }

    private async Task PlayParticle(RectTransform particle, int index, RectTransform target)
    {
        var cancellation = ObjectLifetime.Of(this);
        // Delays each start by its index: the first leaves at once, the seventh after 0.24 s.
        await Step.Seconds(index * 0.04f, cancellation);
        particle.Object.SetActive(true);
        await Step.Until(particle.TweenAnchoredPosition(ScreenMath.RandomDirection() * 100f, 0.3f).Ease(Ease.InSine), cancellation);
        // The target's position is read after the scatter, so the jump aims at where the target is
        // by then.
        await Step.Until(particle.TweenJump(target.Position, 10f, 0.8f).Ease(Ease.InSine), cancellation);
        Sounds.Play(Sounds.Clips.TrophyTicketPump);
        await Step.Until(particle.TweenPunchScale(Vector3.One * 0.2f, 0.1f), cancellation);
        particle.Object.SetActive(false);
    }
}
