using Grimtread.Model;
using Grimtread.Model.Loading;
using Vek.Core.Configuration;

namespace Grimtread.Server.Hosting;

/// <summary>Loads the game configuration into the process-wide storages.</summary>
public static class GameConfigLoader
{
    /// <summary>Milliseconds between two reloads.</summary>
    public const long ReloadPeriod = 60_000;

    private static readonly TimeSpan LoadTimeout = TimeSpan.FromMinutes(2);

    /// <summary>Starts a load. The callbacks run on any thread, possibly before this returns.</summary>
    public static void Start(Action onComplete, Action onFail)
    {
        var task = new LoadConfigsTask(Application.Environment, ConfigStorageCollection.Instance, onlyLocal: false);
        task.AddOnComplete(_ => onComplete());
        task.AddOnFail(_ => onFail());
        task.Launch();
    }

    /// <summary>Blocks until the configuration is loaded; throws when it can't be.</summary>
    public static void Load()
    {
        var outcome = new TaskCompletionSource<bool>();
        Start(() => outcome.SetResult(true), () => outcome.SetResult(false));
        if (!outcome.Task.Wait(LoadTimeout) || !outcome.Task.Result)
            throw new InvalidOperationException("The game configuration can't be loaded; the log names the file.");
    }
}
