/*
 * Sends an authorization request to the lobby server and turns its answer into the end of the
 * task. Activate subscribes to two cloud events and sends the request. A positive answer fills the
 * local user and the rejoin data and completes the task, a queued answer schedules the request
 * again, and any other answer ends in Stop. Both endings call Unsubscribe before Complete or Fail,
 * so neither the event handlers nor the retry timer keep working for a finished task.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Messages;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.TransmitProtocol;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Device;

namespace Grimtread.Client.Session.Connection;

/// <summary>Logs the player in on the connected lobby server, and retries for as long as the server keeps them in its queue.</summary>
public sealed class AuthorizationTask : SubscribableTask<AuthorizationTask>
{
    /// <summary>
    /// Counted from the arrival of the queued answer, not from the sending of the request, so a
    /// slow answer does not make two requests overlap.
    /// </summary>
    private const float QueuedRetrySeconds = 6;

    private readonly ICloudEvents _events = CloudEngine.Instance.Events;
    private TimingHandleAfterDelay? _queuedRequest;

    /// <summary>Fails the task unless it has ended.</summary>
    public void Stop()
    {
        // A disconnect and a failed request can both lead here for the same loss; only the first
        // call fails the task.
        if (IsDone)
            return;

        Unsubscribe();
        Fail();
    }

    protected override void Activate()
    {
        base.Activate();
        // Subscribed before the request goes out, so a connection lost during sending already ends
        // the task.
        _events.OnScenarioChainFailed += Stop;
        _events.OnLobbyServerDisconnected += OnLobbyServerDisconnected;
        SendRequest();
    }

    private static void SetUnlessEmpty(StringParam param, string? value)
    {
        // A missing id leaves the parameter unset instead of sending an empty string.
        if (!string.IsNullOrEmpty(value))
            param.Value = value;
    }

    private static string? ValueOrNull(StringParam param) => param.IsInitialized ? param.Value : null;

    private void SendRequest()
    {
        // The retry timer calls this method too, and the task may have ended during the wait.
        if (IsDone)
            return;

        var request = NetworkPool.GetOperation<AuthorizationRequest>();
        request.DeviceId.Value = DeviceId.Value;
        request.Platform.Value = (byte)PlatformType.Standalone;
        request.SessionId.Value = Hero.SessionId;
        request.SkipRejoin.Value = RejoinManager.Instance.IsSkipRejoin;
        SetUnlessEmpty(request.GoogleId, LocalStorage.GetGoogleId());
        SetUnlessEmpty(request.AppleId, LocalStorage.GetAppleId());
        SetUnlessEmpty(request.FacebookId, LocalStorage.GetFacebookId());
        request.TestId.Value = ABTestConfiguration.TestId;
        request.CategoryId.Value = ABTestConfiguration.CategoryId;
        request.CategoryIndex.Value = (int)ABTestConfiguration.UserCategory;
        new SendRequestTask<AuthorizationResponse>(request) { IncreasedTimeout = true }
            .Launch(task => OnResponse(task.Response!), _ => OnRequestFailed());
    }

    private void OnResponse(AuthorizationResponse response)
    {
        if (IsDone)
            return;

        // Authorized is tested first and wins over queued. An answer with neither flag set fails
        // the task through Stop.
        var (isAuthorized, isQueued) = (response.IsAuthorized.ValueOrDefault, response.Queued.ValueOrDefault);
        Log.Info($"Custom authorization response authorized = {isAuthorized}; queued = {isQueued}");
        if (isAuthorized)
        {
            OnAuthorized(response);
        }
        else if (isQueued)
        {
            Log.Error("Lobby custom authorization OnQueued");
            // The handle is kept so that Unsubscribe can cancel the wait.
            _queuedRequest = new TimingHandleAfterDelay(SendRequest, QueuedRetrySeconds, callAtNearestFrame: false);
        }
        else
        {
            Stop();
        }
    }

    private void OnAuthorized(AuthorizationResponse response)
    {
        // The user and rejoin data are written before Complete, so they are in place when the
        // completion callback runs.
        var user = LocalProfile.Instance.User;
        user.SetUserId(response.UserId.ValueOrDefault);
        user.SetCredentialData(
            ValueOrNull(response.ProfileFacebookId), ValueOrNull(response.ProfileGoogleId), ValueOrNull(response.ProfileAppleId));
        user.SetAccessData(response.IsDeveloper.ValueOrDefault, response.IsGameMaster.ValueOrDefault);
        RejoinManager.Instance.Configurate(
            response.RejoinRoomPassport.IsInitialized ? response.RejoinRoomPassport.Value : null,
            response.RejoinMatchConfig.IsInitialized ? response.RejoinMatchConfig.Value : null);
        Unsubscribe();
        Complete();

        // Other players get the overlay together with the cheat button.
        if (user.IsDevelopment || user.IsGameMaster)
            StatisticsOverlayWidget.Create();
    }

    private void OnRequestFailed()
    {
        // Stop has its own check; this one keeps a failure that arrives after the end out of the
        // log.
        if (!IsDone)
            Log.Error("Lobby custom authorization failed");

        Stop();
    }

    private void OnLobbyServerDisconnected(int disconnectCode) => Stop();

    private void Unsubscribe()
    {
        _events.OnScenarioChainFailed -= Stop;
        _events.OnLobbyServerDisconnected -= OnLobbyServerDisconnected;
        _queuedRequest?.Stop();
    }
}
