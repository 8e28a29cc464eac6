using System.Globalization;
using Vek.Core.Logging;
using Vek.Core.Scheduling;

namespace Vek.Core.Scenarios;

/// <summary>
/// Runs a fixed sequence of episodes, each identified by an enum state and given the previous episode's result. Raises
/// <see cref="OnComplete"/> or <see cref="OnFail"/> once at the end.
/// </summary>
public sealed class ScenarioSystem
{
    /// <summary>Logs every step at info level.</summary>
    public static bool Debug;

    private readonly List<IEpisodeDefinition> _definitions = [];
    private readonly Enum _defaultState;

    private TimingCoroutine? _currentCoroutine;
    private IEpisode? _currentEpisode;
    private Enum? _manualStopState;

    public ScenarioSystem(Enum defaultState)
    {
        _defaultState = defaultState;
        CurrentState = defaultState;
    }

    public event Action<IArgument?>? OnComplete;

    public event Action? OnFail;

    /// <summary>The state of the running episode, or the default state when none runs.</summary>
    public Enum CurrentState { get; private set; }

    /// <summary>Appends an episode to the sequence. The same class may be registered for several states.</summary>
    public void Register<T>(Enum state) where T : IEpisode, IDisposable, new()
    {
        if (IndexOf(state) >= 0)
        {
            Log.Error($"ScenarioSystem, state = {state} allready registered, episode will not be added!");
            return;
        }

        _definitions.Add(new EpisodeDefinition<T>(state));
    }

    /// <summary>Runs the sequence from the first episode to the end, or until <paramref name="stopAfterState"/> has completed.</summary>
    public void Start(IArgument? argument, Enum? stopAfterState = null) => StartAt(0, argument, stopAfterState);

    /// <summary>Runs the sequence starting at the episode of the given state.</summary>
    public void Start(Enum state, IArgument? argument, Enum? stopAfterState = null) => StartAt(IndexOf(state), argument, stopAfterState);

    /// <summary>Stops the running episode without raising any event.</summary>
    public void Stop()
    {
        if (_currentCoroutine != null)
        {
            TimingManager.Instance.StopCoroutine(_currentCoroutine);
            _currentCoroutine = null;
        }

        var episode = _currentEpisode;
        _currentEpisode = null;
        (episode as IDisposable)?.Dispose();
        CurrentState = _defaultState;
    }

    private void StartAt(int index, IArgument? argument, Enum? stopAfterState)
    {
        _manualStopState = stopAfterState;
        if (index >= 0 && index < _definitions.Count)
            ProcessStart(_definitions[index], argument);
        else
            OnComplete?.Invoke(argument);
    }

    private void ProcessStart(IEpisodeDefinition definition, IArgument? argument)
    {
        Trace($"processing start episodeDefinition = {definition.GetType().FullName}; argument = {argument}; state = {definition.State}");
        Stop();
        var episode = definition.Create();
        _currentEpisode = episode;

        // A late result from a stopped episode must not end the current one.
        episode.OnComplete += result =>
        {
            if (_currentEpisode == episode)
                CompleteEpisode(result, definition.State);
        };
        episode.OnFail += () =>
        {
            if (_currentEpisode == episode)
                FailEpisode(definition.State);
        };
        _currentCoroutine = TimingManager.Instance.StartCoroutine(episode.Start(argument, definition.State));
        CurrentState = definition.State;
    }

    private void CompleteEpisode(IArgument? argument, Enum state)
    {
        Stop();
        Trace($"episode completed = {state}");
        var next = IndexOf(state) + 1;
        if (state.Equals(_manualStopState) || next == _definitions.Count)
        {
            Trace("all episodes completed");
            OnComplete?.Invoke(argument);
            return;
        }

        Trace($"found next episode completed = {_definitions[next].State}");
        Announce(state, true);
        ProcessStart(_definitions[next], argument);
    }

    private void FailEpisode(Enum state)
    {
        Stop();
        Trace($"episode failed = {state}");
        Announce(state, false);
        OnFail?.Invoke();
    }

    private int IndexOf(Enum state) => _definitions.FindIndex(definition => definition.State.Equals(state));

    private static void Announce(Enum state, bool isCompleted) =>
        new EpisodeEvent((ScenarioState)Convert.ToInt32(state, CultureInfo.InvariantCulture), isCompleted) { State = state }.Launch();

    private static void Trace(string step)
    {
        if (Debug)
            Log.Info("#ScenarioSystem, " + step);
    }
}
