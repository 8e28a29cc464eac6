/*
 * Shows one stat and runs two animations on it. ReDraw or SetValue stores the value, the increment
 * and the row's turn, then starts Preview if there is an increment; ApplyUpgrade later replaces
 * that with Upgrade, which counts the increment into the value. Both work on the stored numbers,
 * so the row must be drawn before it is upgraded. Reset stops the routines and restores the
 * resting look, and while _isUpgrading is set, plain redraws are ignored.
 */
using Grimtread.Client.UI;
using System.Collections;
using System.Globalization;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>A stat row that previews an upgrade's increment beside the value, and animates adding it on an upgrade.</summary>
public sealed class UpgradeTankStat : Component
{
    private const float CounterSeconds = 0.75f;
    private const float PulseSeconds = 0.25f;
    /// <summary>
    /// Rows start 0.65 s apart while a count lasts 0.75 s, so neighbouring rows overlap by 0.1 s.
    /// </summary>
    private const float WaitPerIndex = 0.65f;
    private const float FadeOutSeconds = 1f;

    private static readonly Color NormalColor = Theme.PanelDeep;
    private static readonly Color GlowColor = Color.Hex("#2F5A3A");

    /// <summary>
    /// Indexed by the number of the Stat, so the order here must match the enum, and a new Stat
    /// needs an entry.
    /// </summary>
    private static readonly (string Icon, string Key)[] Looks =
    [
        ("talent-health", "[ui_stat_health]"), ("talent-damage", "[ui_stat_damage]"), ("talent-range", "[ui_stat_range]"),
        ("talent-speed", "[ui_stat_speed]"), ("bolt", "[ui_stat_ability]"),
    ];

    private StatNumber _currentValue;
    private StatNumber _currentDelta;
    private int _currentIndex;
    /// <summary>
    /// Set by ApplyUpgrade and cleared when Upgrade ends, on a forced redraw or when the row is
    /// enabled.
    /// </summary>
    private bool _isUpgrading;
    private string _suffix = "";
    private Routine? _counter;
    private Routine? _pulse;

    public enum Stat
    {
        Health = 0,
        Damage = 1,
        Range = 2,
        Speed = 3,
        Ability = 4,
    }

    public required Image ImageBackground { get; init; }

    public required Image ImageIcon { get; init; }

    public required Image ImageIconGlow { get; init; }

    public required Text LabelValue { get; init; }

    public required Text LabelDesc { get; init; }

    public required Button ButtonInfo { get; init; }

    public required SceneObject Glow { get; init; }

    public Stat StatType { get; private set; }

    public static UpgradeTankStat Create(Transform parent, Stat stat)
    {
        var row = UIFactory.Art(parent, "plate", "stat");
        var (icon, key) = Looks[(int)stat];
        var value = UIKit.Title(row.Transform, "", 36f).Aligned(Alignment.Right).At(Alignment.Right, -24f, 0f, 250f, 48f);
        return row.Object.Add(new UpgradeTankStat
        {
            StatType = stat,
            ImageBackground = row,
            ButtonInfo = row.Object.Add(new Button()),
            ImageIconGlow = UIKit.Decor(row.Transform, "halo").At(Alignment.Left, -8f, 0f, 110f, 110f),
            ImageIcon = UIKit.Icon(row.Transform, icon).At(Alignment.Left, 22f, 0f, 50f, 50f),
            LabelDesc = UIKit.Label(row.Transform, key, 28f).Aligned(Alignment.Left).At(Alignment.Left, 94f, 0f, 200f, 40f),
            LabelValue = value,
            Glow = UIKit.Decor(row.Transform, "outline").Tinted(Theme.Gain).Filling().Object,
        });
    }

    /// <summary>The text of total + delta × progress with a decimal comma; empty when that is zero.</summary>
    public static string GetDeltaCounter(StatNumber delta, StatNumber total, float progress, string prefix)
    {
        // The cast cuts off the fraction: a delta of 25 on a total of 100 at progress 0.5 gives
        // 112.5 and shows 112.
        if (delta is { IsWhole: true, Value: > 0f })
            return (int)(delta.Value * progress + total.Value) is not 0 and var whole ? prefix + whole : "";

        // A default StatNumber is a fractional zero, so passing it as the total formats the other
        // number alone. A fractional delta of 2 on 42.5 at progress 0.5 gives "43,5".
        var value = (delta.IsWhole ? 0f : delta.Value * progress) + (total.IsWhole ? 0f : total.Value);
        return MathF.Abs(value) >= 0.001f ? prefix + value.ToString("F1", CultureInfo.InvariantCulture).Replace('.', ',') : "";
    }

    public void SetSuffix(string suffix) => _suffix = suffix;

    public void ConfigurateStatType(Stat stat) => StatType = stat;

    /// <param name="showUpgrade">Also interrupts a running upgrade animation.</param>
    public void ReDraw(bool showUpgrade, UpgradeTankStatConfiguration configuration)
    {
        // A slot change redraws the window without the preview; returning here lets the running
        // upgrade animation finish.
        if (_isUpgrading && !showUpgrade)
            return;

        _isUpgrading = false;
        Reset();
        var (value, delta) = configuration.Get(StatType);
        SetValue(value, delta, configuration.DeltaIndex);
    }

    /// <param name="index">The row's position among those that animate one after another.</param>
    public void SetValue(StatNumber value, StatNumber delta, int index)
    {
        (_currentValue, _currentDelta, _currentIndex) = (value, delta, index);
        LabelValue.Value = GetDeltaCounter(value, default, 1f, "") + _suffix;
        // Stops an earlier preview, which would otherwise go on writing to the same label.
        _counter?.Stop();
        if (delta.Value > 0f)
            _counter = StartRoutine(Preview());
    }

    public void ApplyUpgrade()
    {
        // A row without an increment has nothing to count and keeps its current look.
        _isUpgrading = _currentDelta.Value > 0f;
        if (!_isUpgrading)
            return;

        // Ends the preview first, so that it can't overwrite the label or the background during
        // the upgrade.
        Reset();
        _counter = StartRoutine(Upgrade());
    }

    public void AnimatePulse(int count)
    {
        _pulse?.Stop();
        _pulse = StartRoutine(Pulse(count));
    }

    public void AnimateClick()
    {
        // Clears a punch still in progress and its leftover scale, so quick clicks don't build on
        // each other.
        Tween.Kill(Transform);
        Transform.LocalScale = Vector3.One;
        Transform.TweenPunchScale(Vector3.One * -0.05f, 0.4f, swings: 1);
    }

    public void Reset()
    {
        // This also cuts off Upgrade before it clears _isUpgrading, so callers have to set that
        // flag themselves.
        StopAllRoutines();
        Tween.Kill(Transform);
        Glow.SetActive(false);
        ImageBackground.Color = NormalColor;
        Transform.LocalScale = Vector3.One;
        // Progress 1 is the resting pose: scales of 1 and no icon glow.
        PosePulse(1f);
    }

    protected override void OnCreated() => ButtonInfo.Clicked += AnimateClick;

    protected override void OnEnabled()
    {
        _isUpgrading = false;
        Reset();
    }

    /// <summary>
    /// Writes the value, then the green increment scaled by deltaShare. For a whole increment of
    /// 20, a share of 0.5 shows +10, and a share of 0 shows no number.
    /// </summary>
    private void ShowNumbers(string value, float deltaShare) =>
        LabelValue.Value = $"{value}{_suffix}<color=#87eb56> {GetDeltaCounter(_currentDelta, default, deltaShare, "+")}</color>";

    private IEnumerator Preview()
    {
        // The row with index 2 waits 1.3 s.
        yield return Wait.Seconds(WaitPerIndex * _currentIndex);
        // Three pulses of 0.25 s match the 0.75 s count, and they run beside it in their own
        // routine.
        AnimatePulse(3);
        yield return EasedRoutine.Run(CounterSeconds, EaseType.EaseInOutSine, f =>
        {
            ImageBackground.Color = Color.Lerp(NormalColor, GlowColor, f);
            ShowNumbers(GetDeltaCounter(_currentValue, default, 1f, ""), f);
        });
    }

    private IEnumerator Upgrade()
    {
        ImageBackground.Color = GlowColor;
        ShowNumbers(GetDeltaCounter(_currentValue, default, 1f, ""), 1f);
        yield return Wait.Seconds(WaitPerIndex * _currentIndex);
        AnimatePulse(3);
        Glow.SetActive(true);
        // The value gains what the increment loses: 100 with +20 reads 110 and +10 halfway, and
        // ends at 120.
        yield return EasedRoutine.Run(
            CounterSeconds, EaseType.EaseInOutSine, f => ShowNumbers(GetDeltaCounter(_currentDelta, _currentValue, f, ""), 1f - f));
        yield return EasedRoutine.Run(
            FadeOutSeconds, EaseType.EaseInOutSine, f => ImageBackground.Color = Color.Lerp(GlowColor, NormalColor, f));
        _isUpgrading = false;
    }

    private IEnumerator Pulse(int count)
    {
        for (var i = 0; i < count; i++)
            yield return EasedRoutine.Run(PulseSeconds, EaseType.EaseInOutSine, PosePulse);
    }

    private void PosePulse(float progress)
    {
        // Rises from 0 to 1 at the midpoint and falls back to 0, so each pulse starts and ends at
        // normal size. The icon peaks at 1.2, and the labels stretch to 1.1 in width only.
        var swell = 1f - 2f * MathF.Abs(progress - 0.5f);
        ImageIcon.Transform.LocalScale = Vector3.One * (1f + 0.2f * swell);
        LabelValue.Transform.LocalScale = LabelDesc.Transform.LocalScale = new Vector3(1f + 0.1f * swell, 1f, 1f);
        // The glow climbs to 0.49 at progress 0.7 and then goes out at once.
        ImageIconGlow.Alpha = progress <= 0.7f ? 0.7f * progress : 0f;
    }
}
