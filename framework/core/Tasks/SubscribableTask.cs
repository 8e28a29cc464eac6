namespace Vek.Core.Tasks;

/// <summary>
/// A task that tells its outcome to handlers, in the order of subscription. T is the deriving class itself, so handlers get the
/// concrete task. Who subscribes after the end hears nothing.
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

    // The handlers go first: whatever one of them throws or calls, nobody hears of an outcome twice.
    private void Notify(Action<T>? handlers)
    {
        _onCompleteHandlers = null;
        _onFailHandlers = null;
        handlers?.Invoke((T)(Task)this);
    }
}
