using System.Diagnostics;
using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Bench;

/// <summary>The process has read no configuration before, as in the start of a game or a server.</summary>
public sealed class ContentBench : Bench
{
    public override string Name => "content";

    public override string Summary => "milliseconds in which a new process reads all configuration files";

    public override void Run()
    {
        var first = Load();
        Figure("once more", Load(), "ms");
        Figure("all files", first, "ms");
    }

    private static double Load()
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var (entity, storage) in GlobalConfig.GetConfigNotSingletoneBindings(Model.Environment.Development, UserCategory.A))
        {
            storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", entity.File)), 1);
            if (!storage.ConfigInited)
                throw new InvalidOperationException($"{entity.File} does not fill its storage");
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
