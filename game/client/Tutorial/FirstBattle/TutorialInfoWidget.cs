using Grimtread.Client.Hud;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI;
using Grimtread.Model.Tutorials;
using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

public sealed record TutorialInfoWidgetArgs(TutorialStageType ShowCase, Action? ShowTimeOverCallBack) : IWindowArgs;

/// <summary>
/// The instruction of the current stage. With a time-over action it stays for a minimum time, then until a tap or a maximum time, and
/// then runs the action.
/// </summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialInfoWidget : Window
{
    private const float FadeSeconds = 0.5f;
    private const float AutoHideSeconds = 3f;

    // The maximum must stay well below the automatic hide, or the skip hint is gone before its action has run.
    private static readonly ShowTimeParams DefaultTime = new(0.5f, 1.5f);
    private static readonly ShowTimeParams AimingAttackTime = new(4f, 12f);
    private static readonly ShowTimeParams CompletedTime = new(1.5f, 2.5f);

    private static readonly Dictionary<TutorialStageType, Hint> Hints = new()
    {
        [TutorialStageType.Moving] = new("moving", TutorialEventStep.MovingTip),
        [TutorialStageType.AimingAttack] = new("aiming_attack_1", TutorialEventStep.ShootingTip) { Time = AimingAttackTime },
        [TutorialStageType.PickupBoosters] = new("pickup_boosters_1", TutorialEventStep.PickupBoosters) { HidesItself = true },
        [TutorialStageType.BossAttack] = new("boss_attack", TutorialEventStep.BossAttack) { HidesItself = true },
        [TutorialStageType.MovingToHiding] = new("moving_to_hiding", TutorialEventStep.ThirdTip),
        [TutorialStageType.Hiding] = new("hiding", TutorialEventStep.ForestTip),
        [TutorialStageType.AutoAttack] = new("auto_attack", null),
        [TutorialStageType.MovingToAbility] = new("moving_to_ability", TutorialEventStep.SuperTip),
        [TutorialStageType.Ability] = new("ability", TutorialEventStep.YellowDragTip),
        [TutorialStageType.SkipBattleTutorial] = new("skip", TutorialEventStep.SkipBattleTutorial) { HidesItself = true },
        [TutorialStageType.CompleteBattleTutorial] = new("base_destroy", TutorialEventStep.DestroyBaseTip),
        [TutorialStageType.FirstBattleCompleted] =
            new("first_battle_completed", TutorialEventStep.CongratulationsTip) { Time = CompletedTime },
        [TutorialStageType.Renaming] = new("renaming", null),
    };

    private readonly DelayedActions _showTiming = new();
    private ShowTimeParams _showParams;
    private Action? _showTimeOverCallBack;
    private float _shownSeconds;
    private bool _clickTrigger;

    public required SpeechBox Speech { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialInfoWidget));
        return root.AsWindow(new TutorialInfoWidget { Speech = SpeechBox.Create(root).At(Alignment.Bottom, 30f, 56f, 940f, 112f) });
    }

    /// <summary>Shows the stage's hint; one that is open fades out first.</summary>
    public static void Show(TutorialStageType showCase, Action? showTimeOverCallBack = null)
    {
        var args = new TutorialInfoWidgetArgs(showCase, showTimeOverCallBack);
        if (TutorialWindows.FindOpen<TutorialInfoWidget>() is { } open)
            open.FadeOut(() => UIManager.Instance.Show<TutorialInfoWidget>(args));
        else
            UIManager.Instance.Show<TutorialInfoWidget>(args);
    }

    public static new void Hide() =>
        TutorialWindows.FindOpen<TutorialInfoWidget>()?.FadeOut(UIManager.Instance.DirectlyHide<TutorialInfoWidget>);

    public override void OnShow(IWindowArgs? args)
    {
        var (showCase, callback) = (TutorialInfoWidgetArgs)args!;
        Transform.SetAsLastSibling();
        if (!Hints.TryGetValue(showCase, out var hint))
        {
            if (showCase is not (TutorialStageType.MetalGrab or TutorialStageType.Completed))
                Log.Error($"Unhandled TutorialStageType {showCase}");
            UIManager.Instance.DirectlyHide(this);
            return;
        }

        if (hint.Step is { } step)
            new TutorialStepAnalyticsEvent(step).Launch();
        if (hint.HidesItself)
            _showTiming.Replace(AutoHideSeconds, HideAutomatically);
        if (showCase == TutorialStageType.AimingAttack)
            callback = () => FadeOut(() => ShowTimeStart("aiming_attack_2", DefaultTime, null));
        ShowTimeStart(hint.Name, hint.Time, callback);
    }

    protected override void OnUpdate()
    {
        _shownSeconds += FrameTime.Delta;
        if (_showTimeOverCallBack == null || _shownSeconds <= _showParams.ShowTimeMin)
            return;
        if (_shownSeconds > _showParams.ShowTimeMax || (_clickTrigger && Touches.Count == 0))
            ShowTimeOver();
        _clickTrigger = Touches.Count > 0;
    }

    protected override void OnDisabled() => _showTiming.Stop();

    private void ShowTimeStart(string name, ShowTimeParams time, Action? callback)
    {
        (_showParams, _showTimeOverCallBack, _shownSeconds, _clickTrigger) = (time, callback, 0f, false);
        Speech.Appear(Localization.ForDevice($"[tutorial_info_{name}]"));
    }

    private void ShowTimeOver()
    {
        var callback = _showTimeOverCallBack;
        _showTimeOverCallBack = null;
        callback?.Invoke();
    }

    // The delay runs on real time and the show time on game time, which falls behind when frames stall.
    private void HideAutomatically()
    {
        ShowTimeOver();
        Hide();
    }

    private void FadeOut(Action faded)
    {
        _showTimeOverCallBack = null;
        Speech.Disappear();
        _showTiming.Replace(FadeSeconds, faded);
    }

    /// <summary>The display times of a hint, in seconds.</summary>
    private readonly record struct ShowTimeParams(float ShowTimeMin, float ShowTimeMax);

    private sealed record Hint(string Name, TutorialEventStep? Step)
    {
        public ShowTimeParams Time { get; init; } = DefaultTime;

        public bool HidesItself { get; init; }
    }
}
