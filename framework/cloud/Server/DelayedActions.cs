using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Core.Time;

namespace Vek.Cloud.Server;

/// <summary>A context's delayed callbacks. Any thread may add one; they run on the context's fiber, once it has started.</summary>
internal sealed class DelayedActions
{
    private const long UpdatePeriod = 33;

    private readonly List<DelayedAction> _delayedActions = [];
    private readonly List<DelayedAction> _pendingDelayedActions = [];
    private readonly Lock _pendingDelayedActionsLock = new();
    private readonly DemandTimer _updates;
    private bool _isStarted;

    public DelayedActions(Fiber fiber) => _updates = new DemandTimer(fiber, UpdatePeriod, Update);

    public IDisposable Add(Action action, long delayInMs)
    {
        var delayed = new DelayedAction(TimeInfo.LocalTimestamp + delayInMs, action);
        lock (_pendingDelayedActionsLock)
        {
            _pendingDelayedActions.Add(delayed);
            if (_isStarted)
                _updates.Start();
        }

        return delayed;
    }

    public void Start()
    {
        lock (_pendingDelayedActionsLock)
        {
            _isStarted = true;
            if (_pendingDelayedActions.Count > 0)
                _updates.Start();
        }
    }

    /// <summary>Runs the callbacks that are due. Returns whether others are left.</summary>
    private bool Update()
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

        return _delayedActions.Count > 0;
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
