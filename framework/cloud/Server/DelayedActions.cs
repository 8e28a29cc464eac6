using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Core.Time;

namespace Vek.Cloud.Server;

/// <summary>A context's delayed callbacks. Any thread may add one; they run on the context's fiber, once it has started.</summary>
internal sealed class DelayedActions(Fiber fiber)
{
    private const long UpdatePeriod = 33;

    private readonly List<DelayedAction> _delayedActions = [];
    private readonly List<DelayedAction> _pendingDelayedActions = [];
    private readonly Lock _pendingDelayedActionsLock = new();
    private IDisposable? _updates; // only while there are callbacks, so that an idle context sleeps
    private bool _isStarted;

    public IDisposable Add(Action action, long delayInMs)
    {
        var delayed = new DelayedAction(TimeInfo.LocalTimestamp + delayInMs, action);
        lock (_pendingDelayedActionsLock)
        {
            _pendingDelayedActions.Add(delayed);
            ScheduleUpdates();
        }

        return delayed;
    }

    public void Start()
    {
        lock (_pendingDelayedActionsLock)
        {
            _isStarted = true;
            if (_pendingDelayedActions.Count > 0)
                ScheduleUpdates();
        }
    }

    private void ScheduleUpdates()
    {
        if (_isStarted)
            _updates ??= fiber.ScheduleOnInterval(Update, UpdatePeriod, UpdatePeriod);
    }

    /// <summary>Runs the callbacks that are due.</summary>
    private void Update()
    {
        lock (_pendingDelayedActionsLock)
        {
            _delayedActions.AddRange(_pendingDelayedActions);
            _pendingDelayedActions.Clear();
            if (_delayedActions.Count == 0)
            {
                _updates?.Dispose();
                _updates = null;
            }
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
