namespace Vek.Core.Scheduling;

/// <summary>A value that blends between off (0) and on (1) on the frame tick.</summary>
public sealed class TimingToggle : IDisposable
{
    private readonly TimingUpdate _update;

    /// <summary>The same steps and the same duration in both directions.</summary>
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

    /// <summary>Seconds of a full blend.</summary>
    public float SwitchOnDuration { get; set; }

    /// <summary>Seconds of a full blend.</summary>
    public float SwitchOffDuration { get; set; }

    /// <summary>A blend starts at its far end instead of where the last one stopped.</summary>
    public bool ResetStateOnStartSwitching { get; set; }

    /// <summary>The last completed direction; a running blend doesn't change it before its end.</summary>
    public bool IsOn { get; private set; }

    /// <summary>The blend, from 0 to 1.</summary>
    public float State { get; private set; }

    /// <summary>Starts the blend toward on. Called instantly, or while the toggle still counts as on, it completes at once.</summary>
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

    /// <summary>Starts the blend toward off. Called instantly, or while the toggle still counts as off, it completes at once.</summary>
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
        // Stopped earlier in this tick; or no time passed, of which a duration of 0 would make a state that is no number.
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
