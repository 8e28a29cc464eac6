/*
 * Sends profile requests over the service bus and turns each answer into a plain result for the
 * caller. Loads and saves use ServiceBus directly: a load moves its answer to the given scheduler,
 * while a save takes no context and calls back on the bus thread, so it also works once the
 * connection has ended. The three credential calls go through the context and share Report, which
 * counts a missing answer as failure. The class keeps no state between calls; revision numbers
 * come from SaveItem, which stamps the document before it gets here.
 */
using Grimtread.Model.Accounts;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Players.Saves;

/// <summary>The lobby's gateway to the backend's profile service.</summary>
public static class ProfileManager
{
    /// <summary>
    /// Loads a profile and calls back on the context's fiber: with false when the load failed, else with true and the profile, which is
    /// null when it doesn't exist. A loaded profile completes <paramref name="identity"/>.
    /// </summary>
    public static void LoadProfile(IScheduler context, UserIdentity identity, bool autoCreate, Action<bool, SaveItem?> callback)
    {
        Log.Info($"profile :: load request created; create = {autoCreate}; identity = {identity}");
        var request = new ProfileLoadRequest
        {
            UserId = { Value = identity.UserId },
            DeviceId = { Value = identity.DeviceId },
            GoogleId = { Value = identity.GoogleId },
            AppleId = { Value = identity.AppleId },
            FacebookId = { Value = identity.FacebookId },
            AutoCreate = { Value = autoCreate },
        };
        var stopwatch = Stopwatch.StartNew();
        ServiceBus.Request<ProfileLoadResponse>(request, response =>
        {
            // Recorded before the move to the fiber, so time spent queued there is not counted.
            // Loads that time out are recorded too.
            GameMonitoring.ProfileLoadDuration.Record(stopwatch.ElapsedMilliseconds);
            context.Schedule(() =>
            {
                // Building the SaveItem completes the caller's identity object, so this step must
                // run on the fiber and not on the thread that delivers the answer. The log line
                // below therefore shows the completed identity.
                var (result, save) = ReadLoadResponse(response, identity, autoCreate);
                Log.Info($"profile storage :: profile loaded result = {result}; save exist = {save != null} "
                    + $"for identity identity = {identity}");
                callback(result, save);
            });
        });
    }

    /// <summary>Sends a stamped document, repeating it while the backend does not answer. Calls back on a bus thread.</summary>
    public static void SaveProfile(UserIdentity identity, string json, Action<SaveOutcome> callback, CancellationToken cancellation)
    {
        var userId = identity.UserId;
        Log.Info($"profile :: add save data for user id = {userId}, json length = {json.Length}");
        var request = new ProfileSaveRequest
        {
            UserId = { Value = userId },
            UserName = { Value = identity.UserName },
            SaveData = { Value = json },
        };
        // Started once for the whole series of attempts, so the recorded duration includes the
        // repeats.
        var stopwatch = Stopwatch.StartNew();
        // Each repeat carries the same json and so the same revision number. Profile passes a
        // token that Abandon cancels for ordinary saves, but CancellationToken.None for the last
        // one.
        ServiceBus.RequestWithRetries<ProfileSaveResponse>(request, OnResponse, cancellation);

        void OnResponse(ProfileSaveResponse? response)
        {
            GameMonitoring.ProfileSaveDuration.Record(stopwatch.ElapsedMilliseconds);
            if (response == null)
            {
                // Without an answer it is unknown whether the document was stored. Lost makes
                // Profile.StoreChanges save again even when the model has not changed since.
                InformManager.ReportError($"broker :: profile save failed, timeout; the save of user id = {userId} is lost");
                callback(SaveOutcome.Lost);
                return;
            }

            Log.Info($"profile :: profile broker save result = {response.Successfully.Value} for user id = {userId}");
            // Refused means that the backend did answer. Profile.StoreOrDisconnect then
            // disconnects the player as a duplicate user, whereas Lost leaves the connection open.
            callback(response.Successfully.Value ? SaveOutcome.Saved : SaveOutcome.Refused);
        }
    }

    public static void DetachDevice(IContext context, string? deviceId, Action<bool> callback)
    {
        var device = "device id = " + Secret.Mask(deviceId);
        Log.Info("profile :: detach profile device request created, " + device);
        var request = new ProfileDetachDeviceRequest { DeviceId = { Value = deviceId } };
        context.SendServiceRequest<ProfileDetachDeviceResponse>(request, response =>
            callback(Report(response?.Successfully, "detach profile device", device, "detach profile device")));
    }

    public static void SetCredentials(
        IContext context, int userId, string? googleId, string? appleId, string? facebookId, Action<bool> callback)
    {
        Log.Info($"profile :: set profile credentials request created, user id = {userId}, google id = {Secret.Mask(googleId)}, "
            + $"facebook id = {Secret.Mask(facebookId)}, apple id = {Secret.Mask(appleId)}");
        var request = new ProfileSetCredentialsRequest
        {
            UserId = { Value = userId },
            GoogleId = { Value = googleId },
            AppleId = { Value = appleId },
            FacebookId = { Value = facebookId },
        };
        context.SendServiceRequest<ProfileSetCredentialsResponse>(request, response =>
            callback(Report(response?.Successfully, "profile set credentials", "user id = " + userId, "set credentials request")));
    }

    public static void MergeCredentials(IContext context, int targetUserId, int donateUserId, Action<bool> callback)
    {
        var target = "target user id = " + targetUserId;
        Log.Info($"profile :: merge profile credentials request created, {target}, donate user id = {donateUserId}");
        var request = new ProfileMergeCredentialsRequest
        {
            TargetUserId = { Value = targetUserId },
            DonateUserId = { Value = donateUserId },
        };
        context.SendServiceRequest<ProfileMergeCredentialsResponse>(request, response =>
            callback(Report(response?.Successfully, "profile merge credentials", target, "merge credentials request")));
    }

    private static (bool Result, SaveItem? Save) ReadLoadResponse(ProfileLoadResponse? response, UserIdentity identity, bool autoCreate)
    {
        if (response == null)
        {
            Log.Info("profile :: profile broker load returner null");
            InformManager.SendMessage("broker :: profile authorization failed, timeout", important: true);
            return (false, null);
        }

        var userId = response.UserId.Value;
        Log.Info("profile :: profile broker load result user id = " + userId);
        if (userId >= 1)
            return (true, new SaveItem(identity, response));
        // A negative id means no profile, whatever autoCreate says. Zero means the same only when
        // no creation was asked for; otherwise a profile should have been made, and the load
        // counts as failed. So -1 gives (true, null), and 0 gives (true, null) without autoCreate
        // but (false, null) with it.
        if (userId < 0 || !autoCreate)
            return (true, null);

        InformManager.ReportError("broker :: profile authorization failed, error");
        return (false, null);
    }

    /// <summary>
    /// Null stands for a missing answer and is reported as an error. An answer of false is only
    /// logged, because the backend did reply. Both return false, so the caller's callback cannot
    /// tell them apart.
    /// </summary>
    private static bool Report(BoolParam? successfully, string operation, string subject, string timedOutOperation)
    {
        if (successfully == null)
            InformManager.ReportError($"broker :: {timedOutOperation} failed, timeout");
        else
            Log.Info($"profile :: {operation} request completed, successfully = {successfully.Value} for {subject}");
        return successfully is { Value: true };
    }
}
