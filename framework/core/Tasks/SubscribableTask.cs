namespace Vek.Core.Tasks;

/// <summary>
/// A task with completion and failure callbacks, invoked in subscription order. T is the derived class, so callbacks receive the concrete
/// task. Callbacks added after the task has ended are not invoked.
/// </summary>
public abstract class SubscribableTask<T> : Task
    where T : Task
{
    private Action<T>? _onCompleteHandlers;
    private Action<T>? _onFailHandlers;

    public void AddOnComplete(Action<T> onComplete) => _onCompleteHandlers += onComplete;

    public void AddOnFail(Action<T> onFail) => _onFailHandlers += onFail;

    /// <summary>Launches the task with a handler for each outcome.</summary>
    public void Launch(Action<T> onComplete, Action<T> onFail)
    {
        AddOnComplete(onComplete);
        AddOnFail(onFail);
        Launch();
    }

    protected override void OnComplete() => Notify(_onCompleteHandlers);

    protected override void OnFail() => Notify(_onFailHandlers);

    // Clear the handlers first, so that none is invoked twice even if one throws or re-enters.
    private void Notify(Action<T>? handlers)
    {
        _onCompleteHandlers = null;
        _onFailHandlers = null;
        handlers?.Invoke((T)(Task)this);
    }
}
