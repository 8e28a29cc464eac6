using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Server;

/// <summary>A context's delayed callbacks. Any thread may add one; they run on the context's fiber.</summary>
internal sealed class DelayedActions
{
    private readonly List<DelayedAction> _delayedActions = [];
    private readonly List<DelayedAction> _pendingDelayedActions = [];
    private readonly Lock _pendingDelayedActionsLock = new();

    public IDisposable Add(Action action, long delayInMs)
    {
        var delayed = new DelayedAction(TimeInfo.LocalTimestamp + delayInMs, action);
        lock (_pendingDelayedActionsLock)
            _pendingDelayedActions.Add(delayed);

        return delayed;
    }

    /// <summary>Runs the callbacks that are due.</summary>
    public void Update()
    {
        lock (_pendingDelayedActionsLock)
        {
            _delayedActions.AddRange(_pendingDelayedActions);
            _pendingDelayedActions.Clear();
        }

        var now = TimeInfo.LocalTimestamp;
        for (var i = _delayedActions.Count - 1; i >= 0; i--)
        {
            var delayed = _delayedActions[i];
            if (delayed.InvokeTimestamp > now)
                continue;

            Run(delayed);
            _delayedActions.FastRemoveAtIndex(i);
        }
    }

    private static void Run(DelayedAction delayed)
    {
        if (!delayed.IsValid)
            return;

        try
        {
            delayed.Action();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    private sealed class DelayedAction(long invokeTimestamp, Action action) : IDisposable
    {
        private volatile bool _isCancelled;

        /// <summary>The due time as a local timestamp in milliseconds.</summary>
        public long InvokeTimestamp => invokeTimestamp;

        public Action Action => action;

        public bool IsValid => !_isCancelled;

        public void Dispose() => _isCancelled = true;
    }
}
