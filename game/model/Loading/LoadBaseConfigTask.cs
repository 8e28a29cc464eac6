using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Network.Web;

namespace Grimtread.Model.Loading;

/// <summary>
/// Brings one configuration file into its storage, from wherever the newest version is at hand: the storage itself, the content that was
/// shipped, the copy of an earlier download, or the configuration host. A damaged text counts as missing and never takes the place of a
/// good one. The task fails only when a file that the game needs is nowhere to be had.
/// </summary>
public sealed class LoadBaseConfigTask : SubscribableTask<LoadBaseConfigTask>
{
    /// <summary>Seconds to wait before the host is asked again for a file that nobody else has.</summary>
    private static readonly float[] Pauses = [1, 3, 9];

    private readonly GlobalConfig.ConfigEntity _entity;
    private readonly IConfigStorage _storage;
    private readonly bool _onlyLocal;

    private int _remoteFileVersion;
    private string _url = "";
    private int _failedDownloads;

    // The copies on this machine, until one turns out to be damaged.
    private ConfigCopy? _shipped;
    private ConfigCopy? _saved;

    /// <param name="entity">The file.</param>
    /// <param name="storage">What it fills.</param>
    /// <param name="onlyLocal">What was shipped will do, however old: the host is asked only when that is missing.</param>
    public LoadBaseConfigTask(GlobalConfig.ConfigEntity entity, IConfigStorage storage, bool onlyLocal)
    {
        _entity = entity;
        _storage = storage;
        _onlyLocal = onlyLocal;
    }

    /// <summary>
    /// The copy on this machine that is as good as a download. None when the host has a newer file, or when nobody knows yet what it has.
    /// </summary>
    private ConfigCopy? CopyInPlaceOfDownload
    {
        get
        {
            if (_onlyLocal)
                return _shipped;

            if (!_entity.HasHost)
                return Newest;

            return _remoteFileVersion > 0 ? UpToDate : null;
        }
    }

    private ConfigCopy? Newest => _shipped?.Version >= (_saved?.Version ?? 0) ? _shipped : _saved;

    private ConfigCopy? UpToDate => Newest?.Version >= _remoteFileVersion ? Newest : null;

    protected override void Activate()
    {
        base.Activate();
        var versions = Application.Get<RemoteConfigVersionStorage>();
        _remoteFileVersion = versions?.GetRemoteVersion(_entity.File) ?? 0;
        _url = versions?.HasSeparateConfig(_entity.File) == true ? _entity.RemoteSeparate : _entity.RemoteDefault;

        var isFilled = _storage.ConfigInited && _storage.ConfigVersion > 0;
        if (isFilled && !_onlyLocal && _storage.ConfigVersion >= _remoteFileVersion)
        {
            Complete();
            return;
        }

        _shipped = FindShipped();
        _saved = SavedConfigs.Find(_entity);
        if (isFilled && !_onlyLocal)
            Log.Info("config :: name = " + _entity.Name + " update remote");
        else if (TryCopies(() => CopyInPlaceOfDownload))
            return;
        else if (_remoteFileVersion < 1)
            Log.Info("config :: name = " + _entity.Name + " remote load case remote file version = " + _remoteFileVersion, 1);
        else
            Log.Info("config :: name = " + _entity.Name + " remote load", 1);

        LoadRemote();
    }

    private ConfigCopy? FindShipped()
    {
        var versions = LocalConfigVersionStorage.Instance;
        var version = versions.GetLocalVersion(_entity.File);
        var text = (versions.HasGroupConfig(_entity.File) ? Read(_entity.LocalSeparate) : null) ?? Read(_entity.LocalDefault);
        if (text != null)
            return new ConfigCopy("resources", text, version);

        if (version > 0)
            Log.Error("config :: name = " + _entity.Name + " is missing from the resources");

        return null;

        static string? Read(string resource) => SafeFile.Find(ContentFiles.PathOf("", resource + ".json"));
    }

    /// <summary>Completes the task with the first copy that the storage accepts.</summary>
    private bool TryCopies(Func<ConfigCopy?> next)
    {
        while (next() is { } copy)
        {
            Log.Info("config :: name = " + _entity.Name + " " + copy.Origin + " load", 1);
            if (TryFill(copy))
            {
                Complete();
                return true;
            }

            if (copy == _shipped)
                _shipped = null;
            else
                _saved = null;
        }

        return false;
    }

    private bool TryFill(ConfigCopy copy)
    {
        var fault = copy.Fault ?? (copy == _shipped ? null : _storage.FindFault(copy.Text));
        if (fault == null && IsAccepted(copy))
            return true;

        Log.Error($"config :: name = {_entity.Name} {copy.Origin} refused: {fault ?? "its content makes no sense"}");
        return false;
    }

    /// <summary>A storage that holds something is shown only what a spare one has accepted.</summary>
    private bool IsAccepted(ConfigCopy copy)
    {
        if (_storage.ConfigInited)
        {
            var spare = (IConfigStorage)Activator.CreateInstance(_storage.GetType())!;
            spare.InitConfigs(copy.Text, copy.Version);
            if (!spare.ConfigInited)
                return false;
        }

        _storage.InitConfigs(copy.Text, copy.Version);
        return _storage.ConfigInited;
    }

    private void LoadRemote()
    {
        if (!_entity.HasHost)
        {
            FallBack();
            return;
        }

        var request = new SendRequestTask(SendRequestTask.RequestType.GET, _url, null);
        request.AddOnComplete(answer => OnDownloaded(new ConfigCopy("download", answer.Response ?? "", _remoteFileVersion)));
        request.AddOnFail(_ => OnDownloadFailed());
        request.Launch();
    }

    private void OnDownloaded(ConfigCopy download)
    {
        if (!TryFill(download))
        {
            OnDownloadFailed();
            return;
        }

        SavedConfigs.PersistenceSave(_entity, download);
        Complete();
    }

    private void OnDownloadFailed()
    {
        LocalPlayer.CurrentOrNull?.Report("error_load_remote_config");
        _failedDownloads++;
        FallBack();
    }

    private void FallBack()
    {
        if (TryCopies(() => _storage.ConfigInited ? CopyInPlaceOfDownload : UpToDate ?? _shipped ?? _saved))
            return;

        if (_entity.IsOptional)
        {
            Log.Info("config :: can not load remote config file = " + _url + ", but it marked as may be absent, ignoring");
            Complete();
        }
        else if (_storage.ConfigInited)
        {
            Complete(); // older than the host's, but better than nothing
        }
        else if (_failedDownloads > 0 && _failedDownloads <= Pauses.Length && TimingManager.IsInitialized)
        {
            _ = new TimingHandleAfterDelay(LoadRemote, Pauses[_failedDownloads - 1], false);
        }
        else
        {
            Log.Error("config :: name = " + _entity.Name + " is nowhere to be had");
            Fail();
        }
    }
}
