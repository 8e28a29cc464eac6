using Vek.Core.Configuration;

namespace Grimtread.Model.Tests;

/// <summary>Installs a small test configuration process-wide until disposed.</summary>
internal sealed class ConfigFiles : IDisposable
{
    public ConfigFiles(params IConfigStorage[] storages)
    {
        ConfigStorageCollection.Instance.Reset();
        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages(storages);
    }

    /// <param name="data">The JSON value of the file's "data" property.</param>
    public static T Load<T>(string data) where T : IConfigStorage, new()
    {
        var storage = new T();
        storage.InitConfigs($$"""{"data": {{data}}}""", 1);
        return storage;
    }

    public void Dispose() => ConfigStorageCollection.Instance.Reset();
}
