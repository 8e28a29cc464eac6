using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;

namespace Vek.Core.Scheduling;

/// <summary>
/// The client's scheduler. A provider calls it at three moments of a frame; each time it takes out what was stopped since the last
/// tick of that kind, calls the handlers of that kind in the order in which they were added, and then steps the resumable routines.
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

    // Multicast delegates: adding and removing replace the whole list at once, from any thread, and a running call keeps its own.
    private event Timing.Handler? _onUpdate;

    private event Timing.Handler? _onFixedUpdate;

    private event Timing.Handler? _onLateUpdate;

    private event Action? _onExit;

    /// <summary>Where the ticks of the next scheduler come from. Has no effect on one that exists.</summary>
    public static void RegisterProvider(IUpdatesProvider provider) => _updatesProvider = provider;

    public void AddFrameTiming(Timing t) => _onUpdate += t.TimingHandler;

    public void AddFixedTiming(Timing t) => _onFixedUpdate += t.TimingHandler;

    public void AddAfterFrameTiming(Timing t) => _onLateUpdate += t.TimingHandler;

    public void RemoveFrameTiming(Timing t) => _frameTimingsToRemove.Add(t.TimingHandler);

    public void RemoveFixedTiming(Timing t) => _fixedTimingsToRemove.Add(t.TimingHandler);

    public void RemoveAfterFrameTiming(Timing t) => _afterFrameTimingsToRemove.Add(t.TimingHandler);

    public void AddApplicationExitHandled(Action handler) => _onExit += handler;

    public void RemoveApplicationExitHandled(Action handler) => _onExit -= handler;

    /// <summary>The body's first part runs at the next tick of any kind, never inside this call.</summary>
    public TimingCoroutine StartCoroutine(IEnumerator enumerator) => _activeCoroutines.Start(enumerator);

    /// <summary>The routine is not stepped again once the next tick's routines have begun.</summary>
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

    /// <summary>Late handlers are told the fixed step's length, whatever the frame took.</summary>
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
