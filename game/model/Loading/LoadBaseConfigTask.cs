using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Network.Web;

namespace Grimtread.Model.Loading;

/// <summary>
/// Loads one config file into its storage from the newest source: the storage itself, the shipped content, a cached download or the config
/// host. A damaged text counts as missing and never replaces a good one. The task fails only if a required file is unavailable everywhere.
/// </summary>
public sealed class LoadBaseConfigTask : SubscribableTask<LoadBaseConfigTask>
{
    /// <summary>Retry delays in seconds for downloading a file that has no local copy.</summary>
    private static readonly float[] RetryDelays = [1, 3, 9];

    private readonly GlobalConfig.ConfigEntity _entity;
    private readonly IConfigStorage _storage;
    private readonly bool _onlyLocal;
    private readonly DownloadTime _downloadTime;

    private int _remoteFileVersion;
    private string _url = "";
    private int _failedDownloads;

    // The local copies; each is set to null if it turns out to be damaged.
    private ConfigCopy? _shipped;
    private ConfigCopy? _saved;

    /// <param name="entity">The file to load.</param>
    /// <param name="storage">The storage to fill.</param>
    /// <param name="onlyLocal">Whether to use the shipped file however old it is, and download only if that is missing.</param>
    /// <param name="downloadTime">The time for all downloads of the load; only a file without a local copy may exceed it.</param>
    public LoadBaseConfigTask(GlobalConfig.ConfigEntity entity, IConfigStorage storage, bool onlyLocal, DownloadTime? downloadTime = null)
    {
        _entity = entity;
        _storage = storage;
        _onlyLocal = onlyLocal;
        _downloadTime = downloadTime ?? new DownloadTime();
    }

    /// <summary>The local copy that makes a download unnecessary. Null if the host has a newer file or its version is unknown.</summary>
    private ConfigCopy? CopyInPlaceOfDownload
    {
        get
        {
            if (_onlyLocal || !_entity.HasHost)
                return _shipped;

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
            _entity.HostFault = null;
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

        var refusal = $"config :: name = {_entity.Name} {copy.Origin} refused: {fault ?? "its content makes no sense"}";
        if (copy == _shipped || copy == _saved || IsNewHostFault(refusal))
            Log.Error(refusal);
        return false;
    }

    /// <summary>Remembers a fault, so that it is logged once and not at every load: a server loads once a minute.</summary>
    private bool IsNewHostFault(string description)
    {
        var last = _entity.HostFault;
        _entity.HostFault = (_remoteFileVersion, description);
        return last != _entity.HostFault;
    }

    /// <summary>Fills the storage. If it already holds data, the text is tried on a spare storage first.</summary>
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

        var hasCopy = _storage.ConfigInited || _shipped != null || _saved != null;
        var timeout = hasCopy ? _downloadTime.Timeout : DefaultClient.Timeout;
        if (timeout == 0)
        {
            Log.Info("config :: name = " + _entity.Name + " remote load is put off", 1);
            _failedDownloads++; // so that it is tried after all if the copies are damaged
            FallBack();
            return;
        }

        _downloadTime.Waited.Start();
        new SendRequestTask(SendRequestTask.RequestType.GET, _url, null, timeout).Launch(OnResponse, OnNoResponse);
    }

    private void OnNoResponse(SendRequestTask request)
    {
        _downloadTime.Waited.Stop();
        var failure = $"config :: name = {_entity.Name} download failed, url = {_url}, error = {((Exception)request.FailReason!).Message}";
        var isListed = _remoteFileVersion > 0 || _storage is RemoteConfigVersionStorage; // the host needn't have any other file
        if (isListed && IsNewHostFault(failure))
            Log.Warning(failure);
        OnDownloadFailed();
    }

    private void OnResponse(SendRequestTask request)
    {
        _downloadTime.Waited.Stop();
        var download = new ConfigCopy("download", request.Response ?? "", _remoteFileVersion);
        if (!TryFill(download))
        {
            OnDownloadFailed();
            return;
        }

        _entity.HostFault = null;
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
        else if (_failedDownloads > 0 && _failedDownloads <= RetryDelays.Length && TimingManager.IsInitialized)
        {
            _ = new TimingHandleAfterDelay(LoadRemote, RetryDelays[_failedDownloads - 1], false);
        }
        else
        {
            Log.Error("config :: name = " + _entity.Name + " could not be loaded from any source");
            Fail();
        }
    }
}
