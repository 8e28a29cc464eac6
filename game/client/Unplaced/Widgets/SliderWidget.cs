/*
 * Draws a value against a maximum, either at once through SetValue or counted up by a particle
 * flight. For the flight, SetupAnimateSetValue must come first: it stores the range and shows the
 * start value. AnimateSetValue, run as a routine, then waits for its window and launches the
 * particles. Each arrival raises the intermediate value by one and redraws through SetValue, and
 * the end of the flight sets the final value and runs the completion callbacks.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Effects;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>A "value/maximum" bar that can fill step by step while particles fly into it.</summary>
public sealed class SliderWidget : Component
{
    private const string IncrementTrigger = "Collect";

    private Component? _parent;
    private Action? _onSingleParticle;
    private int _previousValue;
    /// <summary>
    /// The value on display during a flight; it climbs from the previous value by one per arriving
    /// particle.
    /// </summary>
    private int _intermediateValue;
    private int _nextValue;
    private int _maxValue;
    private bool _restOnly;

    public required Slider Slider { get; init; }

    public required Text TextValue { get; init; }

    /// <summary>The bar's icon, which is also copied as the flying particle.</summary>
    public required Image ImageIcon { get; init; }

    public required ParticleAnimationController AnimatorParticles { get; init; }

    public Image? ImageFill { get; init; }

    public Image? ImageFillFull { get; init; }

    public Image? ImageBackground { get; init; }

    public Image? ImageBackgroundFull { get; init; }

    public Animator? Animator { get; init; }

    /// <summary>Runs every time that a full value is shown.</summary>
    public Action? OnFull { get; set; }

    public Action? OnAnimateSetValueComplete { get; set; }

    public bool IsAnimating { get; private set; }

    /// <summary>Creates a blue bar that turns green when full, with the icon on its left end.</summary>
    public static SliderWidget Create(Transform parent, string icon)
    {
        var (bar, label) = UIKit.LabelledBar(parent, "bar-blue");
        var image = UIKit.Icon(bar.Transform, icon).At(Alignment.Left, -24f, 0f, 56f, 56f);
        // The icon jumps to 1.3 times its size at t = 0 and shrinks back to its normal size at t =
        // 1.
        var bump = new AnimatorGraph()
            .State("idle", 0f)
            .State("collect", 0.15f, (animator, t) => animator.Transform.LocalScale = Vector3.One * (1f + 0.3f * (1f - t)), next: "idle")
            .Change(null, "collect", IncrementTrigger);
        return bar.Object.Add(new SliderWidget
        {
            Slider = bar,
            TextValue = label,
            ImageIcon = image,
            ImageFill = UIKit.Decor(bar.Bar!, "bar-blue").Filling(),
            ImageFillFull = UIKit.Decor(bar.Bar!, "bar-green").Filling().Hidden(),
            Animator = image.Object.Add(new Animator { Plan = bump }),
            AnimatorParticles = bar.Object.Add(new ParticleAnimationController { Container = bar.Transform }),
        });
    }

    public void Setup(AudioClipInfo? incrementAudioClipInfo) => AnimatorParticles.SetParticleIncreaseClip(incrementAudioClipInfo);

    /// <summary>Sets where the particles start.</summary>
    public void SetParent(Component parent) => _parent = parent;

    public SliderWidget SetOnSingleParticleCB(Action? callback)
    {
        _onSingleParticle = callback;
        return this;
    }

    /// <param name="maxValue">With 0 or less the label shows the value alone and the bar stays empty.</param>
    /// <param name="restOnly">Shows only what is left after whole multiples of the maximum.</param>
    public void SetValue(int value, int maxValue, bool restOnly)
    {
        if (maxValue <= 0)
        {
            TextValue.Value = value.ToString();
            Slider.Value = 0f;
            SetFull(false);
            return;
        }

        // With restOnly, 7 of 5 shows "2/5" and a bar at 0.4, and 10 of 5 shows "0/5" and an empty
        // bar.
        var shown = restOnly ? value % maxValue : value;
        TextValue.Value = $"{shown}/{maxValue}";
        Slider.Value = (float)shown / maxValue;
        // Fullness is judged by the whole value, not the remainder, so 7 of 5 still counts as
        // full.
        SetFull(value >= maxValue);
    }

    public void SetFull(bool full)
    {
        Swap(ImageFill, ImageFillFull, full);
        Swap(ImageBackground, ImageBackgroundFull, full);
        if (full)
            OnFull?.Invoke();
    }

    /// <summary>
    /// Shows the "max level" text on a full bar. It switches the fill images directly instead of
    /// through SetFull, so OnFull does not run and the backgrounds stay as they are.
    /// </summary>
    public void SetMaxValue()
    {
        TextValue.Value = Localization.Get("[ui_lobby_box_item_widget_label_max_level]");
        Slider.Value = Slider.MaxValue;
        ImageFill?.Object.SetActive(false);
        ImageFillFull?.Object.SetActive(true);
    }

    /// <summary>Shows the previous value and prepares <see cref="AnimateSetValue"/>.</summary>
    public void SetupAnimateSetValue(
        int previousValue, int nextValue, int maxValue, bool restOnly, Action? onFull, Action? onAnimateSetValueComplete)
    {
        // This runs before the new onFull is stored, so a start value that is already full calls
        // the earlier OnFull, not the new one.
        SetValue(previousValue, maxValue, restOnly);
        (_previousValue, _intermediateValue, _nextValue) = (previousValue, previousValue, nextValue);
        (_maxValue, _restOnly) = (maxValue, restOnly);
        OnFull = onFull;
        // Callbacks add up over several setups until a flight ends, whereas onFull replaces the
        // one before it.
        OnAnimateSetValueComplete += onAnimateSetValueComplete;
    }

    /// <summary>A routine that starts the particle flight once the bar's window is on top of the stack.</summary>
    public IEnumerator AnimateSetValue(bool destroyOnDisabled, bool lerpScale, bool fromTransparency)
    {
        var window = Object.InParents<Window>();
        // Holds the flight back while another window covers this one. A bar outside any window
        // starts without waiting.
        while (window != null && !UIManager.Instance.LastInStack(window))
            yield return null;

        IsAnimating = true;
        AnimatorParticles.OnAnimationEnd += OnParticlesArrived;
        AnimatorParticles.SetParticlesScaleMultiplier(2f);
        // One particle flies per unit of difference: going from 3 to 7 sends four. They start at
        // the object given to SetParent, or at this bar if none was set.
        AnimatorParticles.StartAnimation(
            ImageIcon.Object, _nextValue - _previousValue, (_parent ?? this).Transform.Position, OnParticleArrived,
            destroyOnDisabled, lerpScale, fromTransparency);
    }

    public void PlayAnimationIncrement() => Animator?.SetTrigger(IncrementTrigger);

    private static void Swap(Image? regular, Image? whenFull, bool full)
    {
        // Without an image for the full state, the regular one is left visible even when the bar
        // is full.
        if (whenFull == null)
            return;

        regular?.Object.SetActive(!full);
        whenFull.Object.SetActive(full);
    }

    private void OnParticleArrived()
    {
        _onSingleParticle?.Invoke();
        // A value at or above the maximum calls OnFull again on each further arrival, as SetValue
        // does not remember that the bar was full.
        SetValue(++_intermediateValue, _maxValue, _restOnly);
        PlayAnimationIncrement();
    }

    private void OnParticlesArrived()
    {
        // Each flight subscribes anew, so without this the next one would run this handler twice.
        AnimatorParticles.OnAnimationEnd -= OnParticlesArrived;
        IsAnimating = false;
        // Ends on the exact target, whatever the intermediate count has reached.
        SetValue(_nextValue, _maxValue, _restOnly);
        var onComplete = OnAnimateSetValueComplete;
        // Cleared before the call, so that a callback can set up the next animation without its
        // own completion callback being wiped.
        OnAnimateSetValueComplete = null;
        onComplete?.Invoke();
    }
}
