using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;

namespace Vek.Core.Scheduling;

/// <summary>
/// The client's scheduler. On each update, fixed update and late update it removes the stopped handlers of that phase, invokes the rest in
/// registration order, and then steps the coroutines.
/// </summary>
public sealed class TimingManager : BaseManager<TimingManager>
{
    private static IUpdatesProvider? _updatesProvider;

    private readonly int _fixedUpdateInterval;
    private readonly List<Timing.Handler> _frameTimingsToRemove = [];
    private readonly List<Timing.Handler> _fixedTimingsToRemove = [];
    private readonly List<Timing.Handler> _afterFrameTimingsToRemove = [];
    private readonly ActiveRoutines _activeCoroutines = new();

    public TimingManager()
    {
        if (_updatesProvider == null)
        {
            Log.Info("timing manager :: will use system update provider");
            _updatesProvider = new SystemUpdatesProvider();
        }

        _fixedUpdateInterval = _updatesProvider.FixedUpdateInterval;
        _updatesProvider.RegisterUpdate(ProcessUpdate);
        _updatesProvider.RegisterFixedUpdate(ProcessFixedUpdate);
        _updatesProvider.RegisterLateUpdate(ProcessLateUpdate);
        _updatesProvider.RegisterOnApplicationExit(ProcessExit);
    }

    // Multicast delegates are immutable, so any thread can add or remove handlers without affecting an invocation in progress.
    private event Timing.Handler? _onUpdate;

    private event Timing.Handler? _onFixedUpdate;

    private event Timing.Handler? _onLateUpdate;

    private event Action? _onExit;

    /// <summary>Sets the tick source for schedulers created afterwards. An existing scheduler is not affected.</summary>
    public static void RegisterProvider(IUpdatesProvider provider) => _updatesProvider = provider;

    public void AddFrameTiming(Timing t) => _onUpdate += t.TimingHandler;

    public void AddFixedTiming(Timing t) => _onFixedUpdate += t.TimingHandler;

    public void AddAfterFrameTiming(Timing t) => _onLateUpdate += t.TimingHandler;

    public void RemoveFrameTiming(Timing t) => _frameTimingsToRemove.Add(t.TimingHandler);

    public void RemoveFixedTiming(Timing t) => _fixedTimingsToRemove.Add(t.TimingHandler);

    public void RemoveAfterFrameTiming(Timing t) => _afterFrameTimingsToRemove.Add(t.TimingHandler);

    public void AddApplicationExitHandled(Action handler) => _onExit += handler;

    public void RemoveApplicationExitHandled(Action handler) => _onExit -= handler;

    /// <summary>Starts a coroutine. It first runs on the next tick of any type, never inside this call.</summary>
    public TimingCoroutine StartCoroutine(IEnumerator enumerator) => _activeCoroutines.Start(enumerator);

    /// <summary>Stops a coroutine. Takes effect when coroutines are next stepped.</summary>
    public void StopCoroutine(TimingCoroutine? handle) => _activeCoroutines.Stop(handle);

    private void ProcessUpdate(int deltaTimeInMs)
    {
        foreach (var handler in _frameTimingsToRemove)
            _onUpdate -= handler;

        _frameTimingsToRemove.Clear();
        _onUpdate?.Invoke(deltaTimeInMs);
        _activeCoroutines.Step(TickType.Update);
    }

    private void ProcessFixedUpdate(int deltaTimeInMs)
    {
        foreach (var handler in _fixedTimingsToRemove)
            _onFixedUpdate -= handler;

        _fixedTimingsToRemove.Clear();
        _onFixedUpdate?.Invoke(deltaTimeInMs);
        _activeCoroutines.Step(TickType.FixedUpdate);
    }

    /// <summary>Late update handlers receive the fixed timestep, not the actual frame time.</summary>
    private void ProcessLateUpdate(int deltaTimeInMs)
    {
        foreach (var handler in _afterFrameTimingsToRemove)
            _onLateUpdate -= handler;

        _afterFrameTimingsToRemove.Clear();
        _onLateUpdate?.Invoke(_fixedUpdateInterval);
        _activeCoroutines.Step(TickType.LateUpdate);
    }

    private void ProcessExit()
    {
        try
        {
            _onExit?.Invoke();
        }
        finally
        {
            ApplicationExit.Run();
        }
    }
}
