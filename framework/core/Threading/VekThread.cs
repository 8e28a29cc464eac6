using Vek.Core.Logging;

namespace Vek.Core.Threading;

/// <summary>Wrapper for all framework threads. They are counted, run in the background, and are stopped on application exit.</summary>
public sealed class VekThread
{
    private static int _counter;

    [ThreadStatic]
    private static VekThread? _current;

    private readonly Action<object?> _routine;
    private readonly ExitHook _exitHook;
    private volatile bool _isAborted;
    private int _isFinished;

    public VekThread(Action routine)
        : this(_ => routine())
    {
    }

    public VekThread(Action<object?> routine)
    {
        _routine = routine;
        Thread = new Thread(Run) { IsBackground = true };
        _exitHook = new ExitHook(this);
        ApplicationExit.OnThreadsExit += _exitHook.OnExit;
        Interlocked.Increment(ref _counter);
    }

    /// <summary>Unregisters a thread that was never started.</summary>
    ~VekThread() => Finish();

    /// <summary>The number of threads that are running or not yet started.</summary>
    public static int ThreadsCount => Volatile.Read(ref _counter);

    /// <summary>True if the calling thread was asked to stop. Loops must poll it, because cancellation is cooperative.</summary>
    public static bool IsAborting => _current is { _isAborted: true };

    public Thread Thread { get; }

    public bool IsBackground
    {
        set => Thread.IsBackground = value;
    }

    public ThreadPriority Priority
    {
        set => Thread.Priority = value;
    }

    public string Name
    {
        set => Thread.Name = value;
    }

    public void Start() => Start(null);

    public void Start(object? parameter) => Thread.Start(parameter);

    public void Join() => Thread.Join();

    /// <summary>Waits for the thread to end. Returns false on timeout.</summary>
    public bool Join(int millisecondsTimeout) => Thread.Join(millisecondsTimeout);

    /// <summary>Asks the thread to stop and interrupts it if it is blocked. Doesn't wait for it.</summary>
    public void Abort()
    {
        _isAborted = true;
        if (Thread != Thread.CurrentThread)
            Thread.Interrupt();

        Finish();
    }

    private void Run(object? parameter)
    {
        _current = this;
        try
        {
            if (!_isAborted)
                _routine(parameter);
        }
        catch (ThreadInterruptedException) when (_isAborted)
        {
            // Interrupted by Abort: a normal exit.
        }
        catch (Exception exception)
        {
            Log.Error("thread " + Thread.Name + " ended by an error");
            Log.Error(exception);
        }
        finally
        {
            Finish();
        }
    }

    private void Finish()
    {
        if (Interlocked.Exchange(ref _isFinished, 1) != 0)
            return;

        ApplicationExit.OnThreadsExit -= _exitHook.OnExit;
        Interlocked.Decrement(ref _counter);
        GC.SuppressFinalize(this);
    }

    /// <summary>References the thread weakly, so that the exit event doesn't keep an unstarted thread alive.</summary>
    private sealed class ExitHook(VekThread thread)
    {
        private readonly WeakReference<VekThread> _thread = new(thread);

        public void OnExit()
        {
            if (_thread.TryGetTarget(out var thread))
                thread.Abort();
        }
    }
}
