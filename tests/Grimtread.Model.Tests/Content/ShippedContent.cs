using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Testing;

namespace Grimtread.Model.Tests.Content;

/// <summary>The configuration that the game ships with, in place until it is disposed.</summary>
internal sealed class ShippedContent : IDisposable
{
    private readonly ConfigFiles _files;

    public ShippedContent()
    {
        using var log = new LogCapture();
        foreach (var (entity, storage) in GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A))
        {
            storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", entity.File)), 1);
            Storages.Add(entity.File, storage);
        }

        Complaints = [.. log.Errors];
        _files = new ConfigFiles([.. Storages.Values]);
    }

    /// <summary>By their files.</summary>
    public Dictionary<string, IConfigStorage> Storages { get; } = [];

    /// <summary>What the storages had to say about their files.</summary>
    public IReadOnlyList<string> Complaints { get; }

    public void Dispose() => _files.Dispose();
}
