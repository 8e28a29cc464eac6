using Vek.Core.Logging;

namespace Vek.Core.Threading;

/// <summary>
/// The wrapper around every thread that the framework makes: counted, in the background, and ended with the application.
/// </summary>
public sealed class VekThread
{
    private static int _counter;

    [ThreadStatic]
    private static VekThread? _current;

    private readonly Action<object?> _routine;
    private readonly ExitHook _exitHook;
    private volatile bool _isAborted;
    private int _isOver;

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

    /// <summary>For a thread that was dropped before it ever started.</summary>
    ~VekThread() => Finish();

    /// <summary>How many threads run or wait for their start.</summary>
    public static int ThreadsCount => Volatile.Read(ref _counter);

    /// <summary>True when the calling thread was told to end. Loops read it: no thread is stopped by force.</summary>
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

    /// <summary>False when the time passes first.</summary>
    public bool Join(int millisecondsTimeout) => Thread.Join(millisecondsTimeout);

    /// <summary>Tells the thread to end and wakes it when it waits; does not wait for it.</summary>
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
            // woken to end
        }
        catch (Exception failure)
        {
            Log.Error("thread " + Thread.Name + " ended by an error");
            Log.Error(failure);
        }
        finally
        {
            Finish();
        }
    }

    private void Finish()
    {
        if (Interlocked.Exchange(ref _isOver, 1) != 0)
            return;

        ApplicationExit.OnThreadsExit -= _exitHook.OnExit;
        Interlocked.Decrement(ref _counter);
        GC.SuppressFinalize(this);
    }

    /// <summary>Holds the thread weakly, so that the exit list keeps no thread that nobody started. A running one keeps itself.</summary>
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
