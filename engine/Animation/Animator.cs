using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Animation;

/// <summary>Moves an object through the states of a plan, as its parameters say. A state starts at once, without a blend.</summary>
public sealed class Animator : Component
{
    private static readonly LiveList<Animator> Running = new();

    private readonly Dictionary<string, float> _values = [];
    private readonly HashSet<string> _triggers = [];
    private float _time;
    private float _toldUntil;

    public AnimatorGraph? Plan { get; set; }

    /// <summary>1 is the plan's own pace.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>A float parameter that takes the place of <see cref="Speed"/> once it has been set.</summary>
    public string? SpeedParameter { get; set; }

    /// <summary>Switched on again it goes on where it was, instead of beginning anew.</summary>
    public bool KeepsStateWhileOff { get; set; }

    public AnimatorState? Current { get; private set; }

    /// <summary>The length of the current state in seconds at the present pace; 0 without one.</summary>
    public float CurrentLength => Current == null || Pace == 0f ? 0f : Current.Length / Pace;

    private float Pace => SpeedParameter != null && _values.TryGetValue(SpeedParameter, out var pace) ? pace : Speed;

    /// <summary>A number for a state's name, the same in every run of the program.</summary>
    public static int HashOf(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;

        return (int)hash;
    }

    public void SetBool(string name, bool value) => _values[name] = value ? 1f : 0f;

    public void SetFloat(string name, float value) => _values[name] = value;

    /// <summary>Stays set until a way uses it or <see cref="ResetTrigger"/> takes it back.</summary>
    public void SetTrigger(string name) => _triggers.Add(name);

    public void ResetTrigger(string name) => _triggers.Remove(name);

    /// <summary>True for a set trigger and for a value other than 0.</summary>
    public bool GetBool(string name) => _triggers.Contains(name) || GetFloat(name) != 0f;

    public float GetFloat(string name) => _values.GetValueOrDefault(name);

    /// <summary>Starts a state from its beginning, or from a part of its length (0 to 1).</summary>
    public void Play(string state, float start = 0f) => Play(Plan?.Find(state), state, start);

    /// <param name="stateHash">What <see cref="HashOf"/> gave for the state's name.</param>
    public void Play(int stateHash, float start = 0f) => Play(Plan?.Find(stateHash), stateHash, start);

    internal static void Run() => Running.Run(static animator => animator.Advance());

    internal void UseTrigger(string name) => _triggers.Remove(name);

    protected override void OnEnabled()
    {
        Running.Add(this);
        if (Current == null || !KeepsStateWhileOff)
            Enter(Plan?.Entry, 0f);
    }

    protected override void OnDisabled() => Running.Remove(this);

    private void Play(AnimatorState? state, object name, float start)
    {
        if (state == null)
            Log.Error($"[Engine] {this} has no state {name}");
        else
            Enter(state, start * state.Length);
    }

    private void Enter(AnimatorState? state, float time)
    {
        Current = state;
        _time = time;
        _toldUntil = -1f; // so that an event at the very start is told
        state?.Show(this, time);
    }

    private void Advance()
    {
        if (Current == null)
            return;

        if (Plan!.Next(this, Current) is { } next)
            Enter(next, 0f);

        var state = Current;
        if (_toldUntil >= state.Length)
            return; // it rests at its end

        _time += FrameTime.Delta * Pace;
        var from = _toldUntil;
        _toldUntil = _time;
        state.Show(this, _time);
        state.CallEvents(this, from, _time);
        if (Current != state || _time < state.Length)
            return; // an event led elsewhere, or it goes on

        if (state.IsLooping)
            (_time, _toldUntil) = (state.Length > 0f ? _time % state.Length : 0f, -1f);
        else if (state.Next != null)
            Enter(Plan.Find(state.Next), 0f);
    }
}
