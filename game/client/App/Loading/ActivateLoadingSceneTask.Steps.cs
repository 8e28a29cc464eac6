/*
 * Takes the player from the loading screen to the lobby or into a battle. The steps close the old
 * connection, load texts and configurations, ask for consent, check the network and version, log
 * in and hand over to the next scene. They share their state through fields: above all,
 * _isIsolatedTutorial selects an offline path that skips the network checks and loads only local
 * configurations. A yield break ends just the step it stands in. Progress is reported as a
 * fraction that rises from 0 towards 1.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Connection;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Tutorial;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Loading;
using Grimtread.Model.Play;
using System.Collections;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Engine.Scenes;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Loading;

// The steps of the pipeline, in their order.
internal sealed partial class ActivateLoadingSceneTask
{
    private IEnumerable Begin()
    {
        StaticTimer.Take("start");
        Log.Info("loading scene :: loading started");
        Report(0);
        (_flagDisconnectionHappened, _flagSceneLoading) = (false, false);
        // Created before the texts load but awaited after them, so that the fade-in and the
        // loading overlap.
        var appearing = new YieldWaitForMilliseconds(WindowAppearTime);

        // Loads the texts while the window fades in, so that it never shows localisation keys.
        foreach (var wait in LoadLocalization())
            yield return wait;

        yield return appearing;

        Log.Info("loading scene :: stopping connection");
        CloseConnection();
        // A first run ends the step here; only a restarted one pauses between closing the old
        // connection and opening a new one.
        if (!_flagRestarted)
            yield break;

        Log.Info("loading scene :: restarting case sleep");
        new SceneLoadingRestartEvent().Launch();
        yield return new YieldWaitForMilliseconds(RestartRelaxationTime);
    }

    private static IEnumerable LoadLocalization()
    {
        var (environment, category) = (Application.Environment, ABTestConfiguration.UserCategory);
        // Prepares category A besides the player's own. The IsInited check skips collectors that
        // are ready, as after a restart or when the player's category is A itself.
        foreach (var each in (UserCategory[])[category, UserCategory.A])
        {
            if (ConfigStorageCollection.Instance.GetStorageCollector(each) is { IsInited: false } collector)
                collector.InitConfigStorages(GlobalConfig.GetConfigNotSingletoneBindings(environment, each).Values);
        }

        StaticTimer.Take("config inited");
        if (!Application.Get<LocalizationStorage>(category).ConfigInited)
        {
            // Only for this screen. LoadConfigs fills the game's storage, from the host if it has newer texts.
            var shipped = new LocalizationStorage();
            Log.Info("loading scene :: loading default language");
            // English comes first, so that the screen has readable texts even if the system
            // language can't be loaded.
            var english = GlobalConfig.GetLanguageDefaultEntity(environment, category);
            yield return WaitFor(new LoadBaseConfigTask(english, shipped, onlyLocal: true));
            UseTexts(shipped);

            Log.Info("loading scene :: loading system language");
            yield return WaitFor(new LoadBaseConfigTask(GlobalConfig.GetEntity(environment, shipped, category)!, shipped, onlyLocal: true));
            UseTexts(shipped);
        }

        Report(0.05f);
    }

    private IEnumerable LoadVersionFile()
    {
        // The entry is looked up by the remote version storage, but its content is read from local
        // files into the local one.
        var entity = GlobalConfig.GetEntity(Application.Environment, new RemoteConfigVersionStorage(), UserCategory.A)!;
        for (var tries = 1; ; tries++)
        {
            Log.Info("loading scene :: load game version file");
            var loading = WaitFor(new LoadBaseConfigTask(entity, LocalConfigVersionStorage.Instance, onlyLocal: true));
            yield return loading;
            if (loading.IsTaskCompleted)
                yield break;

            // Tests for equality, so the error is raised at the try that reaches the limit and not
            // again at later ones.
            if (tries == MaxVersionFileTries)
                ShowError(LoadingErrorWindow.DamagedFilesKey);

            yield return new YieldWaitForMilliseconds(PollTime);
        }
    }

    private IEnumerable AskForConsent()
    {
        if (!PrivacyPolicyWindow.IsApplied)
        {
            Log.Info("loading scene :: checking privacy policy");
            // The window's callback sets this captured variable and the loop below polls it. The
            // step has no time limit, because nothing may go on without consent.
            var isAccepted = false;
            UIManager.Instance.Show<PrivacyPolicyWindow>(new PrivacyPolicyWindowArg(() => isAccepted = true));
            while (!isAccepted)
                yield return null;
        }

        Report(0.1f);
        // Chooses the path for the steps that follow: a player whose first battle isn't recorded
        // as completed on this device starts on the offline path. ConnectToLobby clears the flag
        // if the login succeeds.
        _isIsolatedTutorial = !LocalStorage.IsBattleTutorialCompleted;
    }

    private IEnumerable WaitForNetwork()
    {
        var waiting = Stopwatch.StartNew();
        // The offline path doesn't wait, as it can reach its battle without a network.
        while (!_isIsolatedTutorial && DeviceInfo.Reachability == Reachability.None)
        {
            Log.Info("loading scene :: waiting network became reachable");
            if (waiting.ElapsedMilliseconds > MaxNetworkEstablishTime)
                ShowError(LoadingErrorWindow.KeyOf(ConnectionErrorType.NoInternet));

            yield return new YieldWaitForMilliseconds(PollTime);
        }

        Report(0.12f);
        ConfigureCategory();
    }

    private static void ConfigureCategory()
    {
        // Settles the category before LoadConfigs, which takes the game's texts from that
        // category's storage.
        ABTestConfiguration.Configurate();
        Log.Info($"loading scene :: ab configurated, test id = {ABTestConfiguration.TestId}, "
            + $"category id = {ABTestConfiguration.CategoryId}, category index = {ABTestConfiguration.UserCategory.GetName()}");
        Report(0.14f);
        StaticTimer.Take("base 01");
        Report(0.17f);
    }

    private IEnumerable WaitForOwnServers()
    {
        // Prepares the scene that HandOver loads later. The offline path leads to a battle
        // instead.
        if (!_isIsolatedTutorial)
            EngineScenes.Prepare(SceneName.LobbyScene.GetDescription());

        // Asks for the task anew on each pass, so a newer server start is waited for as well. A
        // failed start also counts as completed and ends the wait. Without the option, the
        // comparison of null with false is false and the loop is skipped.
        while (getServerStart?.Invoke().IsCompleted == false)
            yield return null;
    }

    private IEnumerable CheckVersion()
    {
        while (!_isIsolatedTutorial)
        {
            Log.Info("loading scene :: checking game version");
            // Each pass needs a new task, as the version is checked again every second while the
            // maintenance window is open.
            var check = new CheckVersionTask(Application.Version);
            yield return WaitFor(check);

            // The master server is usually down for a while during maintenance, so a failed check doesn't end it.
            if (check.Result == CheckVersionResult.VersionNotSupported)
                Stop();
            else if (!UIManager.Instance.IsWindowOpened<MaintenanceWindow>())
                break;

            yield return new YieldWaitForSeconds(1);
        }

        StaticTimer.Take("version check");
    }

    private IEnumerable LoadConfigs()
    {
        Report(0.2f);
        // Configurations kept from another version of the program are cleared before loading.
        if (LocalStorage.LastLaunchedVersion != Application.Version)
            yield return WaitFor(new ClearConfigsTask());

        Log.Info("loading scene :: loading all game configs");
        var task = new LoadConfigsTask(
            Application.Environment, ConfigStorageCollection.Instance, onlyLocal: _isIsolatedTutorial, new DownloadTime(MaxDownloadTime));
        // Maps the finished parts to the range from 0.2 to 0.6: 5 of 10 gives 0.2 + 0.4 * 5 / 10 =
        // 0.4. The float factor comes first, which avoids an integer division.
        task.OnChildProcessCompleted += (index, count) => Report(0.2f + 0.4f * index / count);
        var loading = WaitFor(task);
        yield return loading;
        if (loading.IsTaskFailed)
        {
            yield return new YieldWaitForMilliseconds(PollTime);
            RestartOrGiveUp(LoadingErrorWindow.DamagedFilesKey);
            yield break;
        }

        // Replaces the shipped texts that LoadLocalization may have set for this screen.
        UseTexts(Application.Get<LocalizationStorage>(ABTestConfiguration.UserCategory));
        new CompleteLoadingConfigsEvent().Launch();
        // Reads the configuration model, so it has to stay after the load.
        ClientBootstrap.ApplyGameConfig();
        Report(0.6f);
        // Recorded only once the configurations are loaded and applied, so a run that fails
        // earlier clears them again next time.
        LocalStorage.LastLaunchedVersion = Application.Version;
        Report(0.65f);
    }

    private IEnumerable ConnectToLobby()
    {
        // A new player has no lobby to fall back to: with the lobby server up and no battle server, loading would repeat for ever.
        if (_isIsolatedTutorial && !_flagRestarted && MatchMakingScenario.Instance.IsStartUnfinished)
        {
            Log.Info("loading scene :: the first battle did not start");
            // PrepareHandOver sets this flag, so here it tells that an earlier run had already
            // handed over to the offline battle. Otherwise the step ends without an error and the
            // offline battle gets its chance.
            if (InventoryManager.Instance.IsIsolatedTutorial)
                ShowError(LoadingErrorWindow.KeyOf(ConnectionErrorType.ConnectionFailed));

            yield break;
        }

        Log.Info("loading scene :: start lobby server connection");
        // A stopwatch that is already running is kept, so a repeated attempt doesn't start the
        // measured time again.
        _connecting ??= Stopwatch.StartNew();
        // Preset, so that a failure which sets no type of its own is shown as a missing
        // connection.
        _cloud.LastErrorType = ConnectionErrorType.NoInternet;
        var connecting = WaitFor(new LobbyServerConnectionTask(new ConnectionUserData
        {
            RegionType = LocalStorage.GetPreferredRegion(),
            LobbyHost = LocalStorage.GetLastLobbyServerHost(),
            ContinentCode = "",
            CountryCode = "",
        }));
        yield return connecting;
        if (connecting.IsTaskFailed)
        {
            // A failed step leaves its connection open, which would also block the offline battle.
            CloseConnection();
            // On the offline path neither branch runs: the failure stays silent, the flag stays
            // set and HandOver starts the first battle without a server. Other players get a
            // restart while the servers may still be starting, and an error after that.
            if (!_isIsolatedTutorial && MayServersBeStarting)
                Restart();
            else if (!_isIsolatedTutorial)
                ShowError(LoadingErrorWindow.KeyOf(_cloud.LastErrorType));

            yield break;
        }

        new CompleteLoadingConfigsEvent().Launch();
        // Offered as the lobby host at the next connection; empty if there is no current server.
        LocalStorage.SetLastLobbyServerHost(_cloud.CurrentSettings?.CurrentLobbyServer?.Host ?? "");
        var waiting = Stopwatch.StartNew();
        // The connection alone isn't enough: the tutorial state read below has to be initialised
        // first.
        while (!LocalProfile.Instance.Tutorial.IsInitialized)
        {
            if (waiting.ElapsedMilliseconds > MaxProfileTime)
                RestartOrGiveUp(LoadingErrorWindow.KeyOf(ConnectionErrorType.ConnectionFailed));

            yield return null;
        }

        // Cleared before the stage is read, so that the progress of an offline first battle reaches the server at once.
        _isIsolatedTutorial = InventoryManager.Instance.IsIsolatedTutorial = false;
        LocalProfile.Instance.Tutorial.OnLogin();
        // Copies the state after login to this device, where AskForConsent uses it at the next
        // start to choose the path.
        LocalStorage.IsBattleTutorialCompleted = TutorialManager.Instance.IsBattleTutorialCompleted;
    }

    private IEnumerable PrepareHandOver()
    {
        Report(0.75f);
        InventoryManager.Instance.IsIsolatedTutorial = _isIsolatedTutorial;
        if (_isIsolatedTutorial)
        {
            LocalProfile.Instance.Tutorial.ResetLocal();
            yield break;
        }

        while (UIManager.Instance.IsWindowOpened<GameUpdateWindow>())
            yield return null;

        // Has to run before HandOver, which doesn't let the lobby scene activate until the party
        // manager is valid.
        PartyManager.Instance.StartInit();
    }

    private IEnumerable HandOver()
    {
        // An unfinished tutorial also leads to a battle when online, and it takes precedence over
        // rejoining.
        var isTutorialRequired = _isIsolatedTutorial || !TutorialManager.Instance.IsBattleTutorialCompleted;
        if (isTutorialRequired || RejoinManager.Instance.IsRejoin)
        {
            EnterBattle(isTutorialRequired);
            yield break;
        }

        _flagSceneLoading = true;
        var loading = EngineScenes.Load(SceneName.LobbyScene.GetDescription());
        while (!loading.IsDone)
        {
            // Evaluated on each pass, so a scene that has loaded far enough still waits for the
            // party data.
            loading.IsActivationAllowed = PartyManager.Instance.IsValid && loading.Progress >= 0.9f;
            // Fills the last quarter of the bar: a progress of 0.9 gives 0.75 + 0.25 * 0.9 =
            // 0.975.
            Report(0.75f + 0.25f * loading.Progress);
            yield return null;
        }

        Finish();
        // Begin clears this flag, so it stands for a disconnection during this run. It is acted on
        // only after the scene has loaded and the pipeline is finished.
        if (_flagDisconnectionHappened)
            SceneManager.ProcessToLobbyScene();
    }

    private void EnterBattle(bool isTutorial)
    {
        if (isTutorial)
        {
            // The first battle starts from its first stage with the default vehicle, whatever the
            // profile held before.
            LocalProfile.Instance.Tutorial.CurrentStage = 0;
            LocalProfile.Instance.User.CurrentVehicleId = PlayConfigStorage.PlayConfig.DefaultVehicle;
            BattleRotationManager.Instance.SetTutorial();
        }
        else
        {
            // Reached only when rejoining, as HandOver enters a battle for no other reason.
            BattleRotationManager.Instance.SetDefault();
        }

        // The stage, vehicle and rotation are set by now, as the scene change below starts the
        // battle with them.
        Finish();
        SceneManager.ProcessToBattleScene();
    }

    private static void Report(float progress) => new LoadingSceneProgressEvent(progress).Launch();

    private static YieldWaitForTask<T> WaitFor<T>(T task) where T : SubscribableTask<T> => new(task);

    private static void UseTexts(LocalizationStorage storage)
    {
        // A storage that has loaded nothing is ignored, so the texts in use stay.
        if (storage.GetConfig() is { } texts)
            LocalizationManager.Instance.SetupConfig(texts);
    }
}
