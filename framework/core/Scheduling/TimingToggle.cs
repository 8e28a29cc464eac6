namespace Vek.Core.Scheduling;

/// <summary>Animates a value between off (0) and on (1) on each update.</summary>
public sealed class TimingToggle : IDisposable
{
    private readonly TimingUpdate _update;

    /// <summary>Creates a toggle with the same callback and duration in both directions.</summary>
    public TimingToggle(Action<TimingToggle> onProcessSwitching, float switchDuration)
        : this(onProcessSwitching, onProcessSwitching, switchDuration, switchDuration)
    {
    }

    public TimingToggle(
        Action<TimingToggle> onProcessSwitchOn, Action<TimingToggle> onProcessSwitchOff, float switchOnDuration, float switchOffDuration)
    {
        OnProcessSwitchOn = onProcessSwitchOn;
        OnProcessSwitchOff = onProcessSwitchOff;
        SwitchOnDuration = switchOnDuration;
        SwitchOffDuration = switchOffDuration;
        _update = new TimingUpdate(OnTick, instantStart: false);
    }

    public Action<TimingToggle>? OnStartSwitchOn { get; set; }

    public Action<TimingToggle>? OnStartSwitchOff { get; set; }

    public Action<TimingToggle>? OnCompleteSwitchOn { get; set; }

    public Action<TimingToggle>? OnCompleteSwitchOff { get; set; }

    public Action<TimingToggle> OnProcessSwitchOn { get; set; }

    public Action<TimingToggle> OnProcessSwitchOff { get; set; }

    /// <summary>Duration of a full transition to on, in seconds.</summary>
    public float SwitchOnDuration { get; set; }

    /// <summary>Duration of a full transition to off, in seconds.</summary>
    public float SwitchOffDuration { get; set; }

    /// <summary>When true, a transition restarts from 0 or 1 instead of continuing from the current value.</summary>
    public bool ResetStateOnStartSwitching { get; set; }

    /// <summary>The result of the last completed transition. Doesn't change while one is running.</summary>
    public bool IsOn { get; private set; }

    /// <summary>The current value, from 0 (off) to 1 (on).</summary>
    public float State { get; private set; }

    /// <summary>Starts the transition to on. Completes immediately if <paramref name="instantly"/> or <see cref="IsOn"/> is true.</summary>
    public void SwitchOn(bool instantly)
    {
        if (!IsOn)
        {
            OnStartSwitchOn?.Invoke(this);
            if (ResetStateOnStartSwitching)
                State = 0;

            if (!instantly)
            {
                Restart();
                return;
            }
        }

        CompleteSwitchOn();
    }

    /// <summary>
    /// Starts the transition to off. Completes immediately if <paramref name="instantly"/> is true or <see cref="IsOn"/> is false.
    /// </summary>
    public void SwitchOff(bool instantly)
    {
        if (IsOn)
        {
            if (ResetStateOnStartSwitching)
                State = 1;

            OnStartSwitchOff?.Invoke(this);
            if (!instantly)
            {
                Restart();
                return;
            }
        }

        CompleteSwitchOff();
    }

    public void Dispose() => _update.Stop();

    private void Restart()
    {
        _update.Stop();
        _update.Start();
    }

    private void OnTick(int deltaTimeInMs)
    {
        // Skip if stopped earlier in this tick, or if no time passed: with a duration of 0 that would make the state NaN.
        if (!_update.IsRunning || deltaTimeInMs == 0)
            return;

        if (IsOn)
        {
            State = Math.Max(State - deltaTimeInMs / 1000f / SwitchOffDuration, 0);
            OnProcessSwitchOff(this);
            if (State <= 0)
                CompleteSwitchOff();
        }
        else
        {
            State = Math.Min(State + deltaTimeInMs / 1000f / SwitchOnDuration, 1);
            OnProcessSwitchOn(this);
            if (State >= 1)
                CompleteSwitchOn();
        }
    }

    private void CompleteSwitchOn()
    {
        _update.Stop();
        State = 1;
        IsOn = true;
        OnCompleteSwitchOn?.Invoke(this);
    }

    private void CompleteSwitchOff()
    {
        _update.Stop();
        State = 0;
        IsOn = false;
        OnCompleteSwitchOff?.Invoke(this);
    }
}
