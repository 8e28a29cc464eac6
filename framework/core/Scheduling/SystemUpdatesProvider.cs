using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Core.Time;

namespace Vek.Core.Scheduling;

/// <summary>
/// Tick source for processes without an engine. Raises update, fixed update and late update on its own thread every 33 ms.
/// </summary>
public sealed class SystemUpdatesProvider : IUpdatesProvider
{
    private const int UpdateInterval = 33;

    private static readonly List<SystemUpdatesProvider> RegisteredUpdated = [];

    private readonly Stopwatch _updateTimer = Stopwatch.StartNew();

    private volatile bool _working = true;

    public SystemUpdatesProvider()
    {
        AppDomain.CurrentDomain.ProcessExit += (_, _) => OnExit?.Invoke();
        lock (RegisteredUpdated)
            RegisteredUpdated.Add(this);

        new VekThread(Run) { Name = "timing manager" }.Start();
    }

    public event Timing.Handler? OnUpdate;

    public event Timing.Handler? OnFixedUpdate;

    public event Timing.Handler? OnLateUpdate;

    public event Action? OnExit;

    public int FixedUpdateInterval => UpdateInterval;

    public static void TerminateAll()
    {
        lock (RegisteredUpdated)
        {
            foreach (var provider in RegisteredUpdated)
                provider._working = false;

            RegisteredUpdated.Clear();
        }
    }

    /// <summary>Stops ticking after the current cycle.</summary>
    public void Terminate()
    {
        _working = false;
        lock (RegisteredUpdated)
            RegisteredUpdated.Remove(this);
    }

    private void Run()
    {
        while (_working && !VekThread.IsAborting)
        {
            var delta = (int)_updateTimer.ElapsedMilliseconds;
            _updateTimer.Restart();
            Tick(OnUpdate, delta);
            Tick(OnFixedUpdate, delta);
            Tick(OnLateUpdate, delta);
            Thread.Sleep(UpdateInterval);
        }
    }

    private static void Tick(Timing.Handler? handlers, int delta)
    {
        try
        {
            handlers?.Invoke(delta);
        }
        catch (Exception exception) when (exception is not ThreadInterruptedException)
        {
            // An exception in a handler aborts only this tick, as it does in the engine.
            Log.Error(exception);
        }
    }
}
