using Vek.Core.Configuration;
using Vek.Core.Tasks;
using Vek.Network.Web;

namespace Grimtread.Model.Loading;

/// <summary>
/// Downloads a newer config file of the first user category into the cache, without using it yet. Completes even if that fails, since the
/// next load tries again.
/// </summary>
internal sealed class CacheConfigTask(GlobalConfig.ConfigEntity entity, IConfigStorage storage, int version)
    : SubscribableTask<CacheConfigTask>
{
    protected override void Activate()
    {
        base.Activate();
        if (SavedConfigs.Find(entity)?.Version >= version)
        {
            Complete();
            return;
        }

        new SendRequestTask(SendRequestTask.RequestType.GET, entity.RemoteDefault, null).Launch(OnDownloaded, _ => Complete());
    }

    private async void OnDownloaded(SendRequestTask request)
    {
        await System.Threading.Tasks.Task.Run(() => Save(request.Response ?? "")); // a battle may have begun, and would stutter
        Complete();
    }

    private void Save(string text)
    {
        var download = new ConfigCopy("download", text, version);
        if (download.Fault == null && storage.FindFault(text) == null)
            SavedConfigs.PersistenceSave(entity, download);
    }
}
