using Vek.Core.Cleaning;
using Vek.Core.Scenarios;

namespace Grimtread.Client.Session;

/// <summary>An episode that ends once, drops its subscriptions on every way out and ignores what arrives afterwards.</summary>
internal abstract class SessionEpisode : Episode
{
    private readonly CleanableKeeper _subscriptions = new();

    protected bool HasEnded { get; private set; }

    public override void Dispose()
    {
        HasEnded = true;
        _subscriptions.Cleanup();
        base.Dispose();
    }

    protected void Keep(ICleanable subscription) => _subscriptions.Add(subscription);

    /// <summary>Runs the action when the episode ends or is stopped.</summary>
    protected void OnEnd(Action unsubscribe) => Keep(new Cleaner(unsubscribe));

    protected void Complete(IArgument? next = null)
    {
        if (!HasEnded)
            ProcessComplete(next);
    }

    protected void Fail(string error)
    {
        if (!HasEnded)
            ProcessFail(error);
    }
}
