using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Animation;

/// <summary>
/// Plays the states of an <see cref="AnimatorGraph"/>, switching between them by its parameters. Transitions are instant, without blending.
/// </summary>
public sealed class Animator : Component
{
    private static readonly LiveList<Animator> Running = new();

    private readonly Dictionary<string, float> _values = [];
    private readonly HashSet<string> _triggers = [];
    private float _time;
    private float _eventsRaisedUntil;

    public AnimatorGraph? Plan { get; set; }

    /// <summary>Playback speed multiplier; 1 is normal speed.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Name of a float parameter that overrides <see cref="Speed"/> once it has been set.</summary>
    public string? SpeedParameter { get; set; }

    /// <summary>Whether the animator resumes its state when re-enabled, instead of restarting from the entry state.</summary>
    public bool KeepsStateWhileOff { get; set; }

    public AnimatorState? Current { get; private set; }

    /// <summary>Length of the current state in seconds at the current speed; 0 without a state.</summary>
    public float CurrentLength => Current == null || CurrentSpeed == 0f ? 0f : Current.Length / CurrentSpeed;

    private float CurrentSpeed => SpeedParameter != null && _values.TryGetValue(SpeedParameter, out var speed) ? speed : Speed;

    /// <summary>Returns a hash of a state name that is stable across runs.</summary>
    public static int HashOf(string name)
    {
        var hash = 2166136261u;
        foreach (var character in name)
            hash = (hash ^ character) * 16777619u;

        return (int)hash;
    }

    public void SetBool(string name, bool value) => _values[name] = value ? 1f : 0f;

    public void SetFloat(string name, float value) => _values[name] = value;

    /// <summary>Sets a trigger. It stays set until a transition consumes it or <see cref="ResetTrigger"/> clears it.</summary>
    public void SetTrigger(string name) => _triggers.Add(name);

    public void ResetTrigger(string name) => _triggers.Remove(name);

    /// <summary>True for a set trigger and for a value other than 0.</summary>
    public bool GetBool(string name) => _triggers.Contains(name) || GetFloat(name) != 0f;

    public float GetFloat(string name) => _values.GetValueOrDefault(name);

    /// <summary>Starts a state at a normalized time, 0 to 1.</summary>
    public void Play(string state, float start = 0f) => Play(Plan?.Find(state), state, start);

    /// <param name="stateHash">The <see cref="HashOf"/> value of the state's name.</param>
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
        _eventsRaisedUntil = -1f; // so that an event at the very start is raised
        state?.Show(this, time);
    }

    private void Advance()
    {
        if (Current == null)
            return;

        if (Plan!.Next(this, Current) is { } next)
            Enter(next, 0f);

        var state = Current;
        if (_eventsRaisedUntil >= state.Length)
            return; // the state has finished

        _time += FrameTime.Delta * CurrentSpeed;
        var from = _eventsRaisedUntil;
        _eventsRaisedUntil = _time;
        state.Show(this, _time);
        state.CallEvents(this, from, _time);
        if (Current != state || _time < state.Length)
            return; // an event changed the state, or it is still playing

        if (state.IsLooping)
            (_time, _eventsRaisedUntil) = (state.Length > 0f ? _time % state.Length : 0f, -1f);
        else if (state.Next != null)
            Enter(Plan.Find(state.Next), 0f);
    }
}
