using System.Collections;
using Vek.Core.Cleaning;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Engine.Hosting;

namespace Grimtread.Client.Session;

/// <summary>
/// An episode that ends exactly once, always drops its subscriptions, and ignores what arrives afterwards. An exception in its routine
/// fails it: the routine holds the timeout, so the player would otherwise wait forever.
/// </summary>
internal abstract class SessionEpisode : Episode
{
    private readonly CleanableKeeper _subscriptions = new();

    protected bool HasEnded { get; private set; }

    public sealed override IEnumerator Start(IArgument? a, Enum state) => UntilEnded(Run(a).Catch(OnException));

    public override void Dispose()
    {
        HasEnded = true;
        _subscriptions.Cleanup();
        base.Dispose();
    }

    protected abstract IEnumerator Run(IArgument? argument);

    protected void Keep(ICleanable subscription) => _subscriptions.Add(subscription);

    /// <summary>Runs the action when the episode ends or is stopped.</summary>
    protected void OnEnd(Action unsubscribe) => Keep(new Cleaner(unsubscribe));

    protected void Complete(IArgument? next = null)
    {
        if (!HasEnded)
            ProcessComplete(next);
    }

    /// <summary>The error is not logged when the game is quitting, which closes every connection.</summary>
    protected void Fail(string error)
    {
        if (HasEnded)
            return;

        if (EngineHost.Current is { IsQuitting: true })
            ProcessFail();
        else
            ProcessFail(error);
    }

    // The scheduler may step a stopped routine once more in the pass that stopped it.
    private IEnumerator UntilEnded(IEnumerator routine)
    {
        while (!HasEnded && routine.MoveNext())
            yield return routine.Current;
    }

    private void OnException(Exception exception)
    {
        Log.Error(exception);
        Fail($"episode :: {GetType().Name} failed with an exception");
    }
}
