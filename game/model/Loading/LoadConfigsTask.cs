using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Model.Loading;

/// <summary>
/// Brings all configuration files up to date: those of the first category of players, then the files that other categories have of their
/// own. Everything else they share with the first.
/// </summary>
public sealed class LoadConfigsTask : SubscribableTask<LoadConfigsTask>
{
    private readonly Environment _environment;
    private readonly bool _onlyLocal;

    /// <summary>Makes the storages that the collection lacks at once, so that whoever asks for one from now on finds it.</summary>
    public LoadConfigsTask(Environment environment, ConfigStorageCollection configStorageCollection, bool onlyLocal)
    {
        _environment = environment;
        ConfigStorageCollection = configStorageCollection;
        _onlyLocal = onlyLocal;
        ConfigStorageCollection.ForEachStorageCollector(InitCheck);
    }

    /// <summary>After each file of the first category: how many are done, and how many there are.</summary>
    public event Action<int, int>? OnChildProcessCompleted;

    public ConfigStorageCollection ConfigStorageCollection { get; }

    protected override void Activate()
    {
        base.Activate();
        LocalConfigVersionStorage.Instance.LoadOnce();
        var everybody = ConfigStorageCollection.GetStorageCollector(UserCategory.A)!;
        var sequence = new SequenceTask();
        foreach (var type in everybody.GetStorageTypes())
            sequence.Add(new LoadBaseConfigTask(EntityOf(type, UserCategory.A), everybody.GetStorage(type)!, _onlyLocal));

        sequence.OnChildProcessCompleted += (done, total) => OnChildProcessCompleted?.Invoke(done, total);
        sequence.AddOnComplete(_ => LoadSeparateConfigs(everybody));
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

    private void LoadSeparateConfigs(IStorageCollector everybody)
    {
        var versions = everybody.GetStorage<RemoteConfigVersionStorage>()!;
        var sequence = new SequenceTask();
        var storages = new List<(IStorageCollector Collector, Type Type, IConfigStorage Storage)>();
        ConfigStorageCollection.ForEachStorageCollector(collector =>
        {
            if (collector == everybody)
                return;

            foreach (var type in collector.GetStorageTypes())
            {
                var entity = EntityOf(type, collector.CategoryId);
                var storage = everybody.GetStorage(type)!;
                if (versions.HasSeparateConfig(entity.File))
                {
                    storage = collector.GetEmptyStorage(type)!;
                    sequence.Add(new LoadBaseConfigTask(entity, storage, _onlyLocal));
                }

                storages.Add((collector, type, storage));
            }
        });

        sequence.AddOnComplete(_ =>
        {
            foreach (var (collector, type, storage) in storages)
                collector.SetStorage(type, storage);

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
