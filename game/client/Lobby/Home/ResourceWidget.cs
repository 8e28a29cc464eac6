/*
 * Shows one currency amount and brings the display to a new one at once, by counting, or with
 * flying coins. OnChangeAnimate chooses the way and records the amount before anything moves; an
 * animation that runs to its end finishes in ShowStoredValue, which aligns the text and the
 * intermediate value with the record. Both values are static and keyed by currency, so counters of
 * one type share them. Configurate selects that key and therefore comes before the first change. A
 * further change or disabling ends a running animation through StopAnimateChange.
 */
using System.Collections;
using Grimtread.Client.Hud;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>A currency counter with animated changes: it counts up or down, or shows a gain with a burst of coins.</summary>
public sealed class ResourceWidget : Component
{
    private const float CountSeconds = 0.5f;
    private const int CoinPoolSize = 12;

    private static readonly Dictionary<Type, int> Values = [];
    private static readonly Dictionary<Type, float> IntermediateValues = [];

    /// <summary>
    /// The dictionaries are static and outlive every widget, so a reset of the process state has to
    /// empty them.
    /// </summary>
    static ResourceWidget() => ProcessState.OnReset(static () =>
    {
        Values.Clear();
        IntermediateValues.Clear();
    });

    private Type _type;
    /// <summary>
    /// Null until SetGoldOutputAnchor is called; without an active anchor a gain counts up instead
    /// of sending coins.
    /// </summary>
    private RectTransform? _sourceAnchor;
    private Vector3 _animationDirection;
    private float _animationForce;
    private int _animationMaxParticles;
    private Routine? _count;
    private CancellationTokenSource? _volley;

    public enum Type
    {
        Primary = 0,
        Secondaty = 1,
        Ticket = 2,
    }

    public required Text TextValue { get; init; }

    /// <summary>The currency icon, on which the flying coins land.</summary>
    public required Image ImageIcon { get; init; }

    public required IReadOnlyList<Image> Particles { get; init; }

    public static ResourceWidget Create(Transform parent, string icon)
    {
        var pill = UIKit.Decor(parent, "pill").Rect;
        return pill.Object.Add(new ResourceWidget
        {
            TextValue = UIKit.Title(pill, "", 38f).Aligned(Alignment.Left).Filling(92f, 8f, 24f, 8f),
            ImageIcon = UIKit.Icon(pill, icon).At(Alignment.Left, 14f, 0f, 60f, 60f),
            Particles = [.. Enumerable.Range(0, CoinPoolSize).Select(_ => UIKit.Icon(pill, icon).Hidden())],
        });
    }

    /// <summary>The last known amount of a currency, shared by all counters.</summary>
    public static int GetValue(Type type) => Values.GetValueOrDefault(type);

    public static void SetValue(Type type, int value) => Values[type] = value;

    /// <summary>The amount that is displayed while a count runs, shared by all counters.</summary>
    public static float GetIntermediateValue(Type type) => IntermediateValues.GetValueOrDefault(type);

    public static void SetIntermediateValue(Type type, float value) => IntermediateValues[type] = value;

    public void Configurate(Type type) => _type = type;

    /// <summary>Sets where the coins of a gain start, their drift direction, their spread and their maximum number.</summary>
    public void SetGoldOutputAnchor(RectTransform sourceAnchor, Vector3 direction, float force, int max) =>
        (_sourceAnchor, _animationDirection, _animationForce, _animationMaxParticles) = (sourceAnchor, direction, force, max);

    /// <summary>Shows the value at once.</summary>
    public void OnChange(int value)
    {
        StopAnimateChange();
        SetValue(_type, value);
        ShowStoredValue();
    }

    /// <summary>
    /// Uses prev to tell a gain from a loss, but counts from the displayed amount, so a count that
    /// replaces an interrupted one goes on from where that one stopped. If 200 to 100 is
    /// interrupted at 150 by a change to 50, the new count runs from 150 to 50.
    /// </summary>
    public void OnChangeAnimate(int value, int prev)
    {
        var displayed = GetIntermediateValue(_type);
        // The displayed amount is a float, hence the tolerance. When it already matches, OnChange
        // ends any animation and writes the exact amount.
        if (MathF.Abs(displayed - value) < 0.001f)
        {
            OnChange(value);
            return;
        }

        // The inventory also reports writes of an equal value; they must not cut a running animation short.
        if (value == prev && value == GetValue(_type))
            return;

        StopAnimateChange();
        SetValue(_type, value);
        // An inactive counter only records the amount. Its intermediate value stays behind, so a
        // later call can still find a difference to animate.
        if (!Object.IsActiveInHierarchy)
            return;

        if (prev < value && _sourceAnchor.Exists() && _sourceAnchor.Object.IsActiveInHierarchy)
        {
            _volley = new CancellationTokenSource();
            AnimateParticles(prev, value, _volley.Token).Forget();
            return;
        }

        // A gain that gets here had no active anchor and counts up without this sound.
        if (prev >= value)
            Sounds.Play(Sounds.Clips.DecrementCoins);
        _count = StartRoutine(AnimateChange(displayed, value));
    }

    /// <summary>
    /// Leaves the text and the intermediate value as they are; the callers that need a final amount
    /// write it afterwards.
    /// </summary>
    public void StopAnimateChange()
    {
        _volley?.Cancel();
        _count?.Stop();
        foreach (var coin in Particles)
        {
            // Tweens are killed by their target: the fade runs on the coin, movement and scaling
            // on its transform. A cancelled PlayParticle doesn't reach its own last line, so the
            // coin is hidden here.
            Tween.Kill(coin);
            Tween.Kill(coin.Transform);
            coin.Object.SetActive(false);
        }

        Tween.Kill(TextValue);
        Tween.Kill(ImageIcon.Transform);
        // A killed pulse would leave the icon enlarged.
        ImageIcon.Transform.LocalScale = Vector3.One;
    }

    protected override void OnDisabled() => StopAnimateChange();

    private void ShowStoredValue()
    {
        SetIntermediateValue(_type, GetValue(_type));
        TextValue.Value = GetValue(_type).ToString();
    }

    private IEnumerator AnimateChange(float from, float to)
    {
        yield return EasedRoutine.Run(CountSeconds, EaseType.Linear, progress =>
        {
            SetIntermediateValue(_type, MathOperations.Lerp(from, to, progress));
            // The cast drops the fraction: halfway from 100 to 103 the value is 101.5 and the text
            // shows 101.
            TextValue.Value = Math.Max(0, (int)GetIntermediateValue(_type)).ToString();
        });
        // Large amounts lose precision as floats, so the count ends on the stored integer.
        ShowStoredValue();
    }

    private async Task AnimateParticles(int fromValue, int toValue, CancellationToken cancellation)
    {
        // Coins fly only while the trophy window is open; elsewhere a gain is just the icon's
        // pulse and a quick count.
        if (UIManager.Instance.IsWindowOpened<LobbyTrophyWindow>())
        {
            for (var i = 0; i < Math.Min(Particles.Count, _animationMaxParticles); i++)
                PlayParticle(Particles[i], i, cancellation).Forget();
            // The first coin needs 0.4 + 0.25 + 0.8 = 1.45 s to reach the icon, so the pulse
            // begins just before it lands. A twelfth coin would land 0.44 s after the first.
            await Step.Seconds(1.4f, cancellation);
        }

        await Step.Until(ImageIcon.Transform.TweenScale(1.2f, 0.2f), cancellation);
        // This changes only the text; the shared intermediate value catches up in ShowStoredValue.
        await Step.Until(TextValue.TweenCounter(fromValue, toValue, 0.3f), cancellation);
        ImageIcon.Transform.TweenScale(1f, 0.3f);
        ShowStoredValue();
    }

    private async Task PlayParticle(Image coin, int index, CancellationToken cancellation)
    {
        var pixelsPerUnit = Transform.Scale.x;
        // Read before the staggered delay, so the coins of one volley share a start point even if
        // the anchor moves meanwhile.
        var start = _sourceAnchor!.Position;
        var scatter = ScreenMath.RandomDirection() * (50f * _animationForce);
        // Offsets are given in units of this widget and scaled to match Position: at a scale of
        // 1.5, a direction of length 1 drifts the coin by 200 * 1.5 = 300.
        var spread = start + (new Vector3(scatter.x, scatter.y, 0f) + _animationDirection * 200f) * pixelsPerUnit;
        await Step.Seconds(index * 0.04f, cancellation);

        var body = coin.Transform;
        coin.Object.SetActive(true);
        (body.Position, body.LocalScale, coin.Alpha) = (start, Vector3.One, 0f);
        new Sequence(body).Append(body.TweenScale(2f, 0.2f)).Append(body.TweenScale(1f, 0.2f)).Ease(Ease.InOutSine);
        coin.TweenAlpha(1f, 0.3f).Ease(Ease.InSine);
        Sounds.Play(Sounds.Clips.TrophyAppear);
        Sounds.Play(Sounds.Clips.TrophyStarFly);
        await Step.Until(body.TweenJump(spread, 10f, 0.4f).Ease(Ease.InSine), cancellation);
        await Step.Seconds(0.25f, cancellation);

        var swing = Random.Instance.Range(-300, 300) * pixelsPerUnit;
        new Sequence(body).Append(body.TweenScale(1.8f, 0.15f)).Append(body.TweenScale(1f, 0.4f)).Ease(Ease.InSine);
        await Step.Until(body.TweenJumpSideways(ImageIcon.Transform.Position, swing, 0.8f).Ease(Ease.InSine), cancellation);
        await Step.Until(coin.TweenAlpha(0f, 0.2f).Ease(Ease.InCubic), cancellation);
        coin.Object.SetActive(false);
    }
}
