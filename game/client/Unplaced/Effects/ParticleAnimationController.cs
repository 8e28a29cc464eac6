/*
 * Plays a burst of copies in two stages, a splash outwards and a gathering back to the source
 * object. StartAnimation makes the copies, builds one sequence per stage and chains them behind a
 * short delay; ParticlesReturn supplies each copy's flight home, and Finish clears up and raises
 * OnAnimationEnd. The list of copies, the return counter and the destroy flag belong to the
 * component, not to a single call. Sounds and timing are set beforehand through the setters.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI.Layout;
using Grimtread.Client.UI.Widgets;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Scatters copies of an object around a point, then flies them back to the original.</summary>
public sealed class ParticleAnimationController : Component
{
    private const int MaxParticles = 150;
    private const float SpreadRadius = 350f;
    private const float PushX = 300f;
    private const int StaggerAllUpTo = 20;
    private const int ReturnsPerSound = 5;
    private const float SecondsBeforeAnimation = 0.7f;
    private const float SecondsBetweenAnimations = 0.01f;

    private readonly List<SceneObject> _animatedParticles = [];
    private AudioClipInfo? _particleSplashAudioClipInfo;
    private AudioClipInfo? _particleIncreaseClip;
    /// <summary>
    /// Length of the splash and of the gathering alike. With the default and the opening delay, a
    /// burst takes about 0.7 + 0.6 + 0.6 = 1.9 seconds.
    /// </summary>
    private float _particleAnimationTime = 0.6f;
    private float _particlesScaleMultiplier = 1f;
    private int _particlesAnimationSkipped = 10;
    private int _completeCount;
    private bool _destroyOnDisabled;

    public event Action? OnSplashEnd;

    public event Action? OnAnimationEnd;

    /// <summary>The parent of the copies.</summary>
    public required Transform Container { get; init; }

    /// <summary>The animator that shows the amount as "+N", or null for no text.</summary>
    public PopupTextAnimator? PopupTextAnimator { get; init; }

    public void SetParticleSplashAudio(AudioClipInfo? clip) => _particleSplashAudioClipInfo = clip;

    public void SetParticleIncreaseClip(AudioClipInfo? clip) => _particleIncreaseClip = clip;

    public void SetLerpTime(float seconds) => _particleAnimationTime = seconds;

    public void SetParticlesScaleMultiplier(float multiplier) => _particlesScaleMultiplier = multiplier;

    /// <summary>Makes a large burst delay only every n-th particle's return.</summary>
    public void SetParticlesAnimationSkipped(int n) => _particlesAnimationSkipped = Math.Max(1, n);

    /// <param name="onComplete">Runs once for each copy that has returned.</param>
    public void StartAnimation(
        SceneObject particle, int amount, Vector3 startPosition, Action? onComplete, bool destroyOnDisabled, bool lerpScale,
        bool fromTransparency)
    {
        PopupTextAnimator?.PopupText(Container, $"+{amount}", PopupTextWidget.VisualizationType.White);
        _destroyOnDisabled = destroyOnDisabled;
        _completeCount = 0;

        // Positions are set in world space, so offsets given in canvas units are multiplied by the
        // canvas scale; without a canvas the factor is 1.
        var pixelsPerUnit = Object.InParents<Canvas>()?.ScaleFactor ?? 1f;
        var scale = particle.Transform.LocalScale;
        // The number of copies is capped while the text is not: an amount of 400 shows "+400" but
        // makes 150 copies. A negative amount makes none.
        var copies = Enumerable.Range(0, Math.Clamp(amount, 0, MaxParticles)).Select(_ => particle.Copy(Container)).ToList();
        _animatedParticles.AddRange(copies);

        // The gap gives the stage its full length, and the tweens are joined to run alongside it.
        var splash = new Sequence(this).Gap(_particleAnimationTime);
        var gather = new Sequence(this).Gap(_particleAnimationTime);
        foreach (var (index, copy) in copies.Index())
        {
            var group = copy.GetOrAdd<CanvasGroup>();
            // Copies stay invisible through the opening delay. The splash then shows them at once,
            // or fades them in over its whole length if fromTransparency is set.
            group.Alpha = 0f;
            copy.Transform.Position = startPosition;
            splash.Join(group.TweenAlpha(1f, fromTransparency ? _particleAnimationTime : 0f));
            splash.Join(
                copy.Transform.TweenPosition(startPosition + RandomOffset() * pixelsPerUnit, _particleAnimationTime).Ease(Ease.InOutCubic));
            // Up to 20, every copy is delayed. Above that only each n-th is: 45 copies with n = 10
            // delay indexes 0, 10, 20, 30 and 40.
            var isDelayed = amount <= StaggerAllUpTo || index % _particlesAnimationSkipped == 0;
            // The target is the original's position at this moment; moving the original later does
            // not redirect the copies.
            gather.Join(ParticlesReturn(copy, particle.Transform.Position, onComplete, isDelayed));
            if (!lerpScale)
                continue;

            splash.Join(copy.Transform.TweenScale(scale * _particlesScaleMultiplier, _particleAnimationTime).Ease(Ease.InOutCubic));
            gather.Join(copy.Transform.TweenScale(scale, _particleAnimationTime));
        }

        OnSplashEnd?.Invoke();
        new Sequence(this)
            .Gap(SecondsBeforeAnimation)
            .Append(() => PlayWhileVisible(_particleSplashAudioClipInfo))
            .Append(splash)
            .Append(gather)
            .OnComplete(Finish);
    }

    public Tween ParticlesReturn(SceneObject copy, Vector3 targetPosition, Action? onComplete, bool needInterval) => copy.Transform
        .TweenPosition(targetPosition, _particleAnimationTime)
        .Delay(needInterval ? SecondsBetweenAnimations : 0f)
        .OnComplete(() =>
        {
            // Counts returns across the burst, so 12 copies play the sound twice, at the fifth and
            // the tenth.
            if (++_completeCount % ReturnsPerSound == 0)
                PlayWhileVisible(_particleIncreaseClip);
            onComplete?.Invoke();
            copy.Destroy();
        });

    public void ClearParticles()
    {
        foreach (var particle in _animatedParticles)
            particle.Destroy();
        _animatedParticles.Clear();
    }

    protected override void OnDisabled()
    {
        // The flag holds the choice of the latest StartAnimation call.
        if (_destroyOnDisabled)
            ClearParticles();
    }

    private static Vector3 RandomOffset()
    {
        var point = ScreenMath.RandomInUnitCircle();
        // The push keeps the middle free: x = 0.5 gives 175 + 300 = 475 and x = -0.5 gives -475,
        // while y stays within 350 either way.
        return new Vector3(point.x * SpreadRadius + (point.x >= 0f ? PushX : -PushX), point.y * SpreadRadius, 0f);
    }

    private void PlayWhileVisible(AudioClipInfo? clip)
    {
        // The sequence can reach this point while the object is hidden, and then no sound is
        // wanted.
        if (Object.IsActiveInHierarchy)
            Sounds.Play(clip);
    }

    private void Finish()
    {
        ClearParticles();
        OnAnimationEnd?.Invoke();
    }
}
