/*
 * Reads every bound configuration file into its storage and times the whole pass. Run does this
 * twice in one process: only the first pass contains one-time costs such as JIT compilation, so it
 * is the headline, and the second shows the cost without them.
 */
using System.Diagnostics;
using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Bench;

/// <summary>Measures a cold load of all configuration files, as at client or server startup.</summary>
public sealed class ContentBench : Bench
{
    public override string Name => "content";

    public override string Summary => "milliseconds in which a new process reads all configuration files";

    public override void Run()
    {
        // Has to be the first call of Load, though its figure is printed last.
        var first = Load();
        Figure("second load", Load(), "ms");
        Figure("all files", first, "ms");
    }

    private static double Load()
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var (entity, storage) in GlobalConfig.GetConfigNotSingletoneBindings(Model.Environment.Development, UserCategory.A))
        {
            storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", entity.File)), 1);
            // A storage that took nothing in would make the load look faster than it is.
            if (!storage.ConfigInited)
                throw new InvalidOperationException($"{entity.File} left its storage empty");
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
