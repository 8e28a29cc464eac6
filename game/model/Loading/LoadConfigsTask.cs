using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Model.Loading;

/// <summary>
/// Updates all config files: those of the first user category, then the files that other categories override. They share the rest with the
/// first.
/// </summary>
public sealed class LoadConfigsTask : SubscribableTask<LoadConfigsTask>
{
    private readonly Environment _environment;
    private readonly bool _onlyLocal;
    private readonly DownloadTime _downloadTime;

    /// <summary>Creates any missing storages immediately, so that they can be looked up before the task has run.</summary>
    /// <param name="environment">The environment whose host has newer files.</param>
    /// <param name="configStorageCollection">The storages to fill.</param>
    /// <param name="onlyLocal">Whether to use the shipped files however old they are.</param>
    /// <param name="downloadTime">
    /// The time for all downloads, or null for no limit. When it is up, the load goes on with older files, and the newer ones are cached in
    /// the background for the next load.
    /// </param>
    public LoadConfigsTask(
        Environment environment, ConfigStorageCollection configStorageCollection, bool onlyLocal, DownloadTime? downloadTime = null)
    {
        _environment = environment;
        ConfigStorageCollection = configStorageCollection;
        _onlyLocal = onlyLocal;
        _downloadTime = downloadTime ?? new DownloadTime();
        ConfigStorageCollection.ForEachStorageCollector(InitCheck);
    }

    /// <summary>Raised after each file of the first category, with the number done and the total.</summary>
    public event Action<int, int>? OnChildProcessCompleted;

    public ConfigStorageCollection ConfigStorageCollection { get; }

    protected override void Activate()
    {
        base.Activate();
        LocalConfigVersionStorage.Instance.LoadOnce();
        var shared = ConfigStorageCollection.GetStorageCollector(UserCategory.A)!;
        var sequence = new SequenceTask();
        foreach (var type in shared.GetStorageTypes())
            sequence.Add(new LoadBaseConfigTask(EntityOf(type, UserCategory.A), shared.GetStorage(type)!, _onlyLocal, _downloadTime));

        sequence.OnChildProcessCompleted += (done, total) => OnChildProcessCompleted?.Invoke(done, total);
        sequence.AddOnComplete(_ => LoadSeparateConfigs(shared));
        sequence.AddOnFail(_ =>
        {
            Log.Error("Load version config task failed");
            LocalPlayer.CurrentOrNull?.Report("error_load_version_config");
            Fail();
        });
        sequence.Launch();
    }

    private static GlobalConfig.ConfigEntity EntityOf(Type storageType, UserCategory category) =>
        GlobalConfig.ConfigEntityCollection.GetEntityCollector(category)!.GetEntity(storageType)!;

    /// <summary>Caches the files for which this load had no time, one after another.</summary>
    private static void CacheNewerFiles(IStorageCollector shared)
    {
        var versions = shared.GetStorage<RemoteConfigVersionStorage>()!;
        var sequence = new SequenceTask();
        foreach (var type in shared.GetStorageTypes())
        {
            var (entity, storage) = (EntityOf(type, UserCategory.A), shared.GetStorage(type)!);
            var version = versions.GetRemoteVersion(entity.File);
            if (storage.ConfigVersion < version)
                sequence.Add(new CacheConfigTask(entity, storage, version));
        }

        sequence.Launch();
    }

    private void InitCheck(IStorageCollector collector)
    {
        var isKnown = GlobalConfig.ConfigEntityCollection.HasCategory(collector.CategoryId);
        if (isKnown && collector.IsInited)
            return;

        var bindings = GlobalConfig.GetConfigNotSingletoneBindings(_environment, collector.CategoryId);
        if (!collector.IsInited)
            collector.InitConfigStorages(bindings.Values);

        if (!isKnown)
            GlobalConfig.ConfigEntityCollection.AddCategory(collector.CategoryId, bindings);
    }

    private void LoadSeparateConfigs(IStorageCollector shared)
    {
        var versions = shared.GetStorage<RemoteConfigVersionStorage>()!;
        var sequence = new SequenceTask();
        var storages = new List<(IStorageCollector Collector, Type Type, IConfigStorage Storage)>();
        ConfigStorageCollection.ForEachStorageCollector(collector =>
        {
            if (collector == shared)
                return;

            foreach (var type in collector.GetStorageTypes())
            {
                var entity = EntityOf(type, collector.CategoryId);
                var storage = shared.GetStorage(type)!;
                if (versions.HasSeparateConfig(entity.File))
                {
                    storage = collector.GetEmptyStorage(type)!;
                    sequence.Add(new LoadBaseConfigTask(entity, storage, _onlyLocal, _downloadTime));
                }

                storages.Add((collector, type, storage));
            }
        });

        sequence.AddOnComplete(_ =>
        {
            foreach (var (collector, type, storage) in storages)
                collector.SetStorage(type, storage);

            if (_downloadTime.Timeout == 0)
                CacheNewerFiles(shared);

            Complete();
        });
        sequence.AddOnFail(_ =>
        {
            Log.Error("Load config task failed");
            Fail();
        });
        sequence.Launch();
    }
}
