/*
 * Loads and saves profiles over the store and edits the credentials they are found by. A login is
 * answered at once unless another lobby channel still holds the profile. In that case OnLoad sends
 * a kick to the holder, parks the request and returns null. ResumeLogins answers it later, either
 * when OnSave has stored the final save or when the timeout runs out. Both ways end in Answer,
 * which builds the response from the request. Init has to run before the first load, because
 * parking a login needs the context's scheduler.
 */
using System.Collections.Concurrent;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Service;
using Vek.Cloud.Service.Context;
using Vek.Core.Logging;
using Vek.Network.Service;

namespace Grimtread.Server.Backend.Profiles;

/// <summary>Loads and saves profiles and manages their credentials.</summary>
public sealed class ProfileService(BackendStore store, PresenceService presence, IReadOnlyList<string> developerDevices) : BackendService
{
    /// <summary>A login's timeout for the final save of the user's previous lobby server, in milliseconds.</summary>
    private const long HandOverTimeout = 1000;

    /// <summary>
    /// Logins whose answer is still owed. ResumeLogins takes an entry out before it answers, so the
    /// final save and the timer cannot both answer the same request.
    /// </summary>
    private readonly List<WaitingLogin> _waitingLogins = [];
    /// <summary>
    /// Used as a set of user ids; the value is always true. A stored interim save adds the user and
    /// a stored final save removes them. It is concurrent because HasOpenProfiles may be read from
    /// another thread.
    /// </summary>
    private readonly ConcurrentDictionary<int, bool> _openProfiles = [];
    private BaseContext? _context;

    /// <summary>Whether a lobby server has saved a profile through this backend and still owes its final save. Thread-safe.</summary>
    public bool HasOpenProfiles => !_openProfiles.IsEmpty;

    public override void Init(BaseContext context) => _context = context;

    [ServiceRequestHandler(ServiceRequestCode.ProfileLoad)]
    public IServiceResponse? OnLoad(IServiceRequest request)
    {
        var load = (ProfileLoadRequest)request;
        // A lookup that falls back to null still gets a response, with user id 0. The wait below
        // applies only to a login (AutoCreate) for a profile whose lobby channel is set and
        // differs from the asking one. Plain reads and a repeated login from the same lobby are
        // answered directly.
        var profile = OrFallback(() => store.FindProfile(FindUser(load)), null);
        if (!load.AutoCreate.Value || profile is not { LobbyChannel.Length: > 0 } || profile.LobbyChannel == load.ResponseChannel.Name)
            return Answer(load, profile);

        Log.Info($"profile service :: user id = {profile.UserId} logs in while another lobby server holds the profile");
        ServiceBus.Send(new KickUserEvent
        {
            Channel = new PrivateChannel(profile.LobbyChannel),
            UserId = { Value = profile.UserId },
            SessionId = { Value = presence.GetStatus(profile.UserId).SessionId },
        });
        var login = new WaitingLogin(load, profile.UserId);
        _waitingLogins.Add(login);
        // The timer matches only this login and finds nothing if a final save has resumed it
        // already. Example: lobby B asks for a profile held by lobby A. If A's final save arrives
        // after 200 ms, B is answered then; if none arrives, B gets whatever the store holds after
        // 1000 ms.
        _context!.Schedule(() => ResumeLogins(waiting => waiting == login), HandOverTimeout);
        // Null means that there is no response yet; ResumeLogins sends it over the bus.
        return null;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileSave)]
    public IServiceResponse OnSave(IServiceRequest request)
    {
        var save = (ProfileSaveRequest)request;
        var userId = save.UserId.Value;
        // The stamp travels inside the save data and is split off before the document is stored.
        // Data without a stamp is not stored and is reported as unsuccessful. A final save passes
        // an empty channel name, which OnLoad reads as "held by nobody"; any other save passes the
        // channel of the saving lobby.
        var (stamp, document) = SaveStamp.Split(save.SaveData.Value);
        var isSaved = stamp != null
            && store.SaveProfile(userId, save.UserName.Value, document, stamp, stamp.IsFinal ? string.Empty : save.ResponseChannel.Name);
        if (isSaved && stamp!.IsFinal)
        {
            _openProfiles.TryRemove(userId, out _);
            // Runs only after the store has accepted the final save, so that the resumed logins
            // read the final document. If the save is not accepted, they stay parked until their
            // timer.
            ResumeLogins(login => login.UserId == userId);
        }
        else if (isSaved)
        {
            _openProfiles[userId] = true;
        }

        var response = CreateResponse<ProfileSaveResponse>(request);
        response.Successfully.Value = isSaved;
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileSetCredentials)]
    public IServiceResponse OnSetCredentials(IServiceRequest request)
    {
        var set = (ProfileSetCredentialsRequest)request;
        // Only the three social ids are passed on; the device id is left empty.
        var credentials = new Credentials(string.Empty, set.GoogleId.Value, set.AppleId.Value, set.FacebookId.Value);
        var response = CreateResponse<ProfileSetCredentialsResponse>(request);
        response.Successfully.Value = OrFallback(() => store.AddCredentials(set.UserId.Value, credentials), false);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileMergeCredentials)]
    public IServiceResponse OnMergeCredentials(IServiceRequest request)
    {
        var merge = (ProfileMergeCredentialsRequest)request;
        var response = CreateResponse<ProfileMergeCredentialsResponse>(request);
        response.Successfully.Value = OrFallback(() => store.MergeCredentials(merge.TargetUserId.Value, merge.DonateUserId.Value), false);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileDetachDevice)]
    public IServiceResponse OnDetachDevice(IServiceRequest request)
    {
        var response = CreateResponse<ProfileDetachDeviceResponse>(request);
        response.Successfully.Value = OrFallback(() => store.DetachDevice(((ProfileDetachDeviceRequest)request).DeviceId.Value), false);
        return response;
    }

    private void ResumeLogins(Predicate<WaitingLogin> isDue)
    {
        // FindAll returns a new list, so entries can be removed from _waitingLogins inside the
        // loop. The profile is read again because the one seen in OnLoad is older than the final
        // save.
        foreach (var login in _waitingLogins.FindAll(isDue))
        {
            _waitingLogins.Remove(login);
            ServiceBus.Send(Answer(login.Request, OrFallback(() => store.FindProfile(login.UserId), null)));
        }
    }

    private int FindUser(ProfileLoadRequest load)
    {
        // An explicit user id wins over credentials. Without one, only a login may create a user;
        // a plain read just searches.
        if (load.UserId.Value >= 1)
            return load.UserId.Value;
        var credentials = new Credentials(load.DeviceId.Value, load.GoogleId.Value, load.AppleId.Value, load.FacebookId.Value);
        return load.AutoCreate.Value ? store.FindOrCreateUser(credentials) : store.FindUser(credentials);
    }

    private ProfileLoadResponse Answer(ProfileLoadRequest load, StoredProfile? profile)
    {
        // If the social ids cannot be read, the profile counts as not found: the response then
        // carries user id 0 and no name or save, rather than a profile without its ids.
        var ids = profile == null ? null : OrFallback(() => store.GetSocialIds(profile.UserId), null);
        var found = ids == null ? null : profile;
        var response = CreateResponse<ProfileLoadResponse>(load);
        response.UserId.Value = found?.UserId ?? 0;
        response.GoogleId.Value = ids?.GoogleId;
        response.AppleId.Value = ids?.AppleId;
        response.FacebookId.Value = ids?.FacebookId;
        response.Name.Value = found?.Name;
        response.Save.Value = found == null ? null : ComposeSave(found, load);
        return response;
    }

    private string ComposeSave(StoredProfile profile, ProfileLoadRequest load)
    {
        // Only a login sets the developer rights anew, from the device it comes from. Other reads
        // return them as stored.
        var isLogin = load.AutoCreate.Value;
        var document = isLogin
            ? DeveloperRights.Set(profile.Document, isDeveloper: developerDevices.Contains(load.DeviceId.Value))
            : profile.Document;
        // The revision goes out as a stamp inside the document, for example 5 for a profile at
        // revision 5. At revision 0 the document is sent without one.
        return profile.Revision == 0 ? document : new SaveStamp { Revision = profile.Revision }.AttachTo(document);
    }

    private sealed record WaitingLogin(ProfileLoadRequest Request, int UserId);
}
