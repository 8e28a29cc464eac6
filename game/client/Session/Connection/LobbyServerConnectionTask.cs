/*
 * Runs server choice, connection and login as one task driven by callbacks. Activate completes at
 * once when the cloud is already on a lobby server. Otherwise OnLobbyServerChosen starts the
 * connection, OnLobbyServerAuthorized launches an AuthorizationTask, and the result of that task
 * ends this one. Once a server is chosen, a failed scenario chain or a disconnected status leads
 * to Abort.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Model;
using Grimtread.Model.Loading;
using Vek.Cloud.Client;
using Vek.Core.Collections;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Tasks;
using Vek.Engine.Hosting;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Connection;

/// <summary>Chooses a lobby server, connects to it and logs the player in. A failure may leave the connection open.</summary>
public sealed class LobbyServerConnectionTask(ConnectionUserData userData) : SubscribableTask<LobbyServerConnectionTask>
{
    private readonly ICloud _cloud = CloudEngine.Instance;
    private AuthorizationTask? _authorizationTask;

    private static string ServerName => Application.Environment.GetDescription();

    protected override void Activate()
    {
        base.Activate();
        if (_cloud.IsOnLobbyServer())
            Complete();
        else
            _cloud.ChooseLobbyServer(GlobalConfig.ApplicationIdentifier, ServerName, Application.Version, userData, OnLobbyServerChosen);
    }

    private void OnLobbyServerChosen(IConnectionConfig? server)
    {
        // A preferred region that yields no server is cleared, so the next attempt is not tied to
        // it. The current attempt still fails below.
        if (server == null && LocalStorage.GetPreferredRegion() != RegionType.Undefined)
        {
            Log.Error("Error in lobby server selection process, reseting preferred case");
            LocalStorage.SetPreferredRegion(RegionType.Undefined);
        }

        Log.Info("Lobby server connection task, choose lobby server result = " + server);
        if (server == null)
        {
            Fail();
            return;
        }

        // Not earlier: choosing a server opens and closes connections of its own.
        NetworkEngine.Instance.OnSetStatus += OnSetStatus;
        _cloud.Events.OnScenarioChainFailed += Abort;
        _cloud.Events.OnLobbyServerAuthorized += OnLobbyServerAuthorized;
        var settings = CloudSettings.DirectlyLobbyServer(server, GlobalConfig.ApplicationIdentifier, ServerName, Application.Version);
        if (!_cloud.StartConnection(settings))
            Abort();
    }

    private void OnLobbyServerAuthorized(IPlayer? player)
    {
        if (player == null)
        {
            Abort();
            return;
        }

        Log.Info("OnLobbyServerAuthorized = " + player);
        _authorizationTask = new AuthorizationTask();
        _authorizationTask.Launch(OnAuthorizationCompleted, OnAuthorizationFailed);
    }

    private void OnAuthorizationCompleted(AuthorizationTask task)
    {
        // Unsubscribing first keeps a later disconnect from reaching Abort through this task.
        Unsubscribe();
        Complete();
    }

    private void OnAuthorizationFailed(AuthorizationTask task)
    {
        // A login stopped by Unsubscribe no longer matches the field, so its failure is ignored
        // here.
        if (task != _authorizationTask)
            return;

        // Only a quitting host silences the error; the pattern lets a null host through, so it is
        // logged then.
        if (EngineHost.Current is not { IsQuitting: true })
            Log.Error("Lobby custom authorization failed");

        Abort();
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Disconnected)
            Abort();
    }

    private void Abort()
    {
        // A lost connection can be reported by the status, the scenario chain and the login; only
        // the first report fails the task.
        if (IsDone)
            return;

        Unsubscribe();
        Fail();
    }

    private void Unsubscribe()
    {
        NetworkEngine.Instance.OnSetStatus -= OnSetStatus;
        _cloud.Events.OnScenarioChainFailed -= Abort;
        _cloud.Events.OnLobbyServerAuthorized -= OnLobbyServerAuthorized;

        // The field is emptied before Stop, because Stop fails a running login and that calls back
        // into OnAuthorizationFailed.
        var authorization = _authorizationTask;
        _authorizationTask = null;
        authorization?.Stop();
    }
}
