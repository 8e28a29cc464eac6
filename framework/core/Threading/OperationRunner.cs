using Vek.Core.Logging;
using Vek.Core.Metering;

namespace Vek.Core.Threading;

/// <summary>Runs the operations of one thread pool, and logs their exceptions and the pool's long queues.</summary>
internal sealed class OperationRunner(string poolName)
{
    private Action? _lastOperation;

    public void Run(Action operation, int index)
    {
        Volatile.Write(ref _lastOperation, operation);
        try
        {
            operation();
        }
        catch (Exception exception) when (!VekThread.IsAborting)
        {
            Log.Info("thread pool :: THREAD POOL FATAL ERROR, index = " + index);
            Log.Error(exception);
        }
    }

    /// <summary>Logs an operation that was added behind a long queue, or dropped because the queue is full.</summary>
    public void ReportOverload(int index, int queued, Action operation)
    {
        var name = operation.GetDescription();
        var lastName = Volatile.Read(ref _lastOperation).GetDescription();
        Log.Info($"thread pool :: {poolName} index = {index},  queue count = {queued}, action = {name}, lastOperationName = {lastName}");
        if (queued >= ThreadPool.MaxActions)
            Log.Info($"thread pool :: suspened {poolName} index = {index}, queue count = {queued}, action = {name}");
    }

    public void OnStopped()
    {
        Log.Info("thread pool :: " + poolName + " terminated");
        Volatile.Write(ref _lastOperation, null);
    }
}
