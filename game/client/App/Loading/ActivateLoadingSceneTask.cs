using Grimtread.Client.Session;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI.Dialogs;
using System.Collections;
using Vek.Cloud.Client;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Core.Time;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Loading;

/// <summary>
/// The loading pipeline, which every start and every return to the lobby passes through.
/// <code>
/// failure                                     reaction
/// a language file                             go on
/// the version file                            try again every 100 ms, then the error window
/// no network within 1 s                       error window
/// the version check                           go on
/// version not supported                       stop behind the update window
/// maintenance                                 ask again every second, also after a failed check
/// a configuration file                        restart
/// connection or login                         error window; before the first battle: play it offline
/// no profile within 5 s                       restart
/// lobby server lost before the lobby loads    restart
/// lobby server lost while the lobby loads     finish, then pass through the loading scene again
/// the first battle did not start              play it offline; error window if that was offline already
/// the fifth restart in a row, an exception    error window
/// own servers that don't let the player in     restart for a minute: they may have only just started
/// </code>
/// </summary>
internal sealed partial class ActivateLoadingSceneTask(Func<System.Threading.Tasks.Task>? getServerStart)
    : SubscribableTask<ActivateLoadingSceneTask>
{
    private const long WindowAppearTime = 250;
    private const long RestartRelaxationTime = 1_000;
    private const long MaxNetworkEstablishTime = 1_000;
    private const long MaxDownloadTime = 5_000;
    private const long MaxProfileTime = 5_000;
    private const long PollTime = 100;
    private const int MaxVersionFileTries = 10;
    private const int MaxRestarts = 5;
    private const long MaxOwnServersTime = 60_000;

    private readonly ICloud _cloud = CloudEngine.Instance;
    private TimingCoroutine? _routine;
    private bool _flagDisconnectionHappened;
    private bool _flagSceneLoading;
    private bool _flagRestarted;
    private bool _isIsolatedTutorial;
    private bool _isClosingConnection;
    private int _restarts;
    private Stopwatch? _connecting; // since the first attempt to reach the lobby

    private bool MayServersBeStarting => getServerStart != null && _connecting?.ElapsedMilliseconds < MaxOwnServersTime;

    protected override void Activate()
    {
        Log.Info("loading scene :: activation start");
        base.Activate();
        SceneManager.ManualTransitionDisabled = true;
        _cloud.Events.OnLobbyServerDisconnected += OnLobbyServerDisconnected;
        _cloud.Events.OnServerError += OnServerError;
        UIManager.Instance.Show<SceneLoadingWindow>();
        StartRoutine();
    }

    private void StartRoutine() => _routine = TimingManager.Instance.StartCoroutine(Run().Catch(OnException));

    /// <summary>Runs the steps until the last has ended, or one has stopped or restarted the pipeline.</summary>
    private IEnumerator Run()
    {
        var own = _routine; // already set, because a coroutine's first step follows in a later tick

        // The configuration needs no master server, so it loads while the program's own servers are still starting.
        Func<IEnumerable>[] versionAndConfigs =
            getServerStart?.Invoke().IsCompleted != false ? [CheckVersion, LoadConfigs] : [LoadConfigs, WaitForOwnServers, CheckVersion];
        Func<IEnumerable>[] steps =
        [
            Begin, LoadVersionFile, AskForConsent, WaitForNetwork, .. versionAndConfigs, ConnectToLobby, PrepareHandOver, HandOver,
        ];

        foreach (var step in steps)
        {
            foreach (var wait in step())
                yield return wait;

            if (_routine != own)
                yield break;
        }
    }

    private void Finish()
    {
        Log.Info("loading scene :: clear");
        _cloud.Events.OnLobbyServerDisconnected -= OnLobbyServerDisconnected;
        _cloud.Events.OnServerError -= OnServerError;
        SceneManager.ManualTransitionDisabled = false;
        Complete();
    }

    private void CloseConnection()
    {
        _isClosingConnection = true;
        _cloud.StopConnection(DisconnectCode.ClientForceClose);
        _isClosingConnection = false;
    }

    private void Stop()
    {
        _routine?.Complete();
        _routine = null;
        _flagRestarted = true;
    }

    private void Restart()
    {
        Log.Info("loading scene :: restart");
        Stop();
        StartRoutine();
    }

    private void RestartOrGiveUp(string messageKey)
    {
        if (++_restarts < MaxRestarts || MayServersBeStarting)
            Restart();
        else
            ShowError(messageKey);
    }

    private void ShowError(string messageKey)
    {
        Stop();
        (_restarts, _connecting) = (0, null);
        UIManager.Instance.Show<LoadingErrorWindow>(new LoadingErrorWindowArgs(messageKey, Restart));
    }

    private void OnException(Exception exception)
    {
        Log.Error(exception);
        ShowError(LoadingErrorWindow.DamagedFilesKey);
    }

    private void OnServerError(Vek.Cloud.Error error)
    {
        Log.Error("loading scene :: on server error, will be disconnected");
        OnLobbyServerDisconnected(DisconnectCode.Undefined);
    }

    private void OnLobbyServerDisconnected(int code)
    {
        if (_isClosingConnection || _routine == null)
            return;

        Log.Info("loading scene :: on lobby server disconnected, code = " + code);
        if (_flagSceneLoading)
            _flagDisconnectionHappened = true;
        else
            RestartOrGiveUp(LoadingErrorWindow.KeyOf(ConnectionErrorType.ConnectionFailed));
    }
}
