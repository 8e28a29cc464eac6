using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Vek.Core.Logging;

namespace Vek.Core.Scenarios;

/// <summary>
/// Base class of scenario steps. Override <see cref="Start"/> and finish with <c>ProcessComplete</c> or <c>ProcessFail</c>.
/// </summary>
public abstract class Episode : IEpisode, IDisposable
{
    public event Action<IArgument?>? OnComplete;

    public event Action? OnFail;

    public virtual IEnumerator Start(IArgument? a, Enum state)
    {
        Log.Error("Implement episode start function");
        yield return null;
    }

    /// <summary>
    /// Releases the episode's resources. Called before the result is reported, and again when the scenario stops the episode.
    /// </summary>
    public virtual void Dispose() => GC.SuppressFinalize(this);

    protected void ProcessComplete(IArgument? argument)
    {
        Dispose();
        OnComplete?.Invoke(argument);
    }

    protected void ProcessFail(string error)
    {
        Dispose();
        Log.Error(error);
        OnFail?.Invoke();
    }

    protected void ProcessFail()
    {
        Dispose();
        OnFail?.Invoke();
    }

    /// <summary>Checks that the argument is exactly of type T. Derived types don't match.</summary>
    protected static bool CheckArgument<T>([NotNullWhen(true)] IArgument? argument, bool printError) where T : IArgument
    {
        if (argument?.GetType() == typeof(T))
            return true;

        if (printError)
            Log.Error($"Argument expecter type = {typeof(T).FullName} but received {argument?.GetType().FullName ?? "null"}");

        return false;
    }
}
