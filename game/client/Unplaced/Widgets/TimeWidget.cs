/*
 * Shows a countdown between two optional texts. Setup starts a UITimer on the scene context, or on
 * this object if there is none, and each timer step calls OnStep, which formats the seconds left
 * by the chosen type. When the time is up, the caller's callback runs and the timer is removed.
 */
using Grimtread.Client.Session.Scenes;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>A countdown text. Its timer lives on the scene context, so that it also runs while the text is hidden.</summary>
public sealed class TimeWidget : Component
{
    private UITimer? _uiTimer;
    private Type _type;
    private string? _textBefore;
    private string? _textAfter;
    private Action? _onTimeElapsed;

    public enum Type
    {
        HourMin = 0,
        HourMinSec = 1,
        HourMinSecDoublePoint = 2,
    }

    public required Text TextTime { get; init; }

    /// <summary>Starts a countdown in place of the running one.</summary>
    public void Setup(Type type, float timeSeconds, string? textBefore, string? textAfter, Action? onTimeElapsed)
    {
        UITimer.RemoveTimer(_uiTimer);
        (_type, _textBefore, _textAfter, _onTimeElapsed) = (type, textBefore, textAfter, onTimeElapsed);
        // Other countdowns may sit on the same scene object, so this one adds its own timer
        // instead of taking over an existing one.
        _uiTimer = UITimer.StartTimer(OnStep, OnTimeElapsed, timeSeconds, SceneContext.Instance?.Object ?? Object, noDuplicates: false);
        // Fills the text at once; the timer's own first step comes only after a full second.
        OnStep(_uiTimer);
    }

    /// <summary>
    /// The timer usually sits on another object and would otherwise outlive this widget and keep
    /// calling it.
    /// </summary>
    protected override void OnDestroyed() => UITimer.RemoveTimer(_uiTimer);

    private void OnStep(UITimer timer)
    {
        var seconds = (long)timer.CurTime;
        var time = _type switch
        {
            Type.HourMin => TimeUtils.SecondsToHourMin(seconds),
            Type.HourMinSec => TimeUtils.SecondsToHourMinSec(seconds, showTimeChar: true),
            _ => TimeUtils.SecondsToHourMinSecDoublePoint(seconds),
        };
        TextTime.Value = _textBefore + time + _textAfter;
    }

    private void OnTimeElapsed(UITimer timer)
    {
        // The callback may call Setup again. Removing the timer passed in, not the field, leaves
        // the newly started one running.
        _onTimeElapsed?.Invoke();
        UITimer.RemoveTimer(timer);
    }
}
