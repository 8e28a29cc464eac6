using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>A countdown in whole steps, driven by the fixed step. It catches up on the time during which the game was paused.</summary>
public sealed class UITimer : Component
{
    private float _startSecond;
    private float _stepVal = 1f;
    private double? _endTimeAtPause;
    private bool _timerEnable;
    private bool _pausable;

    public delegate void TimeElapsedHandler(UITimer timer);

    public event TimeElapsedHandler? OnStep;

    public event TimeElapsedHandler? OnTotalTimeElapsed;

    /// <summary>Seconds left; the last step may take it below 0.</summary>
    public float CurTime { get; set; }

    /// <summary>Seconds accumulated towards the next step.</summary>
    public float CurStep { get; set; }

    /// <param name="noDuplicates">Restarts the target's timer, if it has one, without its old subscribers.</param>
    public static UITimer StartTimer(
        TimeElapsedHandler? onStep, TimeElapsedHandler? onElapsed, float timeSeconds, SceneObject target, bool noDuplicates)
    {
        var timer = noDuplicates ? target.GetOrAdd<UITimer>() : target.Add<UITimer>();
        timer.OnStep = onStep;
        timer.OnTotalTimeElapsed = onElapsed;
        timer.Init(timeSeconds, pausable: false);
        timer.StartCountdown();
        return timer;
    }

    public static void RemoveTimer(UITimer? timer)
    {
        if (!timer.Exists())
            return;

        timer.StopCountdown();
        timer.Remove();
    }

    public void Init(float second) => (_startSecond, CurTime, _endTimeAtPause) = (second, second, null);

    /// <param name="pausable">The timer stands still while the game is paused instead of catching up.</param>
    public void Init(float second, bool pausable)
    {
        Init(second);
        _pausable = pausable;
    }

    public void Init(float second, float stepVal)
    {
        Init(second);
        SetStep(stepVal);
    }

    public void SetStep(float newStep) => _stepVal = newStep;

    public void ResetCountdown() => Init(_startSecond);

    public void ResetEvents() => OnStep = OnTotalTimeElapsed = null;

    public void StartCountdown() => _timerEnable = true;

    public void StopCountdown() => _timerEnable = false;

    public void Step() => SetTimeLeft(CurTime - _stepVal);

    protected override void OnFixedStep()
    {
        if (!_timerEnable)
            return;

        CurStep += FrameTime.FixedDelta;
        if (CurStep < _stepVal)
            return;

        Step();
        CurStep -= _stepVal;
    }

    protected override void OnPause(bool isPaused)
    {
        // Frames may go on during a pause, so the time left is derived from the end time, not reduced by the pause a second time.
        var endTime = _endTimeAtPause;
        _endTimeAtPause = isPaused ? FrameTime.RealElapsed + CurTime : null;
        if (!isPaused && endTime != null && !_pausable && _timerEnable)
            SetTimeLeft((float)Math.Max(0, Math.Round(endTime.Value - FrameTime.RealElapsed)));
    }

    private void SetTimeLeft(float seconds)
    {
        CurTime = seconds;
        OnStep?.Invoke(this);
        if (CurTime > 0f)
            return;

        StopCountdown();
        OnTotalTimeElapsed?.Invoke(this);
    }
}
