using Grimtread.Model.Accounts;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Grimtread.Server.Lobby.Accounts;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Login;

/// <summary>
/// One login, on its context's fiber: loads the profile, looks for a battle to rejoin, applies the waiting battle results, saves, and only
/// then answers. It answers exactly once, and a login that does not succeed leaves no profile behind.
/// </summary>
internal sealed class LoginAttempt
{
    /// <summary>
    /// The login's timeout in milliseconds. It is short enough for the refusal to reach the client before it stops waiting.
    /// </summary>
    private static readonly long Timeout = NetworkConfig.ResponseTimeout - 200;

    /// <summary>Milliseconds within which a client must try again when it is asked to. The game's client does so after 6 seconds.</summary>
    private const long RetryTimeout = 2 * EntryDeadline.StepTimeout;

    private readonly BaseContext _context;
    private readonly OpenProfiles _openProfiles;
    private readonly Actor _actor;
    private readonly IClientPeer _peer;
    private readonly UserIdentity _identity;
    private readonly AuthorizationResponse _response;
    private readonly (int TestId, int CategoryId, int CategoryIndex, int SessionId, bool SkipRejoin) _options;
    private AuthorizationProvider? _provider;
    private IDisposable? _deadline;
    private Profile? _profile;
    private bool _isRepeated; // while the client's first login is in progress
    private bool _isAnswered;

    public LoginAttempt(BaseContext context, OpenProfiles openProfiles, Actor actor, AuthorizationRequest request)
    {
        _context = context;
        _openProfiles = openProfiles;
        _actor = actor;
        _peer = actor.Peer!;
        _identity = SocialIdVerifier.CreateIdentity(
            (PlatformType)request.Platform.Value, request.DeviceId.Value, request.GoogleId, request.AppleId, request.FacebookId);
        _options = (
            request.TestId.Value, request.CategoryId.Value, request.CategoryIndex.Value, request.SessionId.Value, request.SkipRejoin.Value);
        _response = request.CreateResponse<AuthorizationResponse>();
        _response.IsAuthorized.Value = false;
        _response.Queued.Value = false;
    }

    private bool IsOver => _isAnswered || !_peer.IsIn(_context);

    public void Start(AuthorizationProvider provider)
    {
        _isRepeated = provider.IsPending(_peer);
        if (!provider.TryAdmit(_peer))
        {
            AskToRetry();
            return;
        }

        _provider = provider;
        _deadline = _context.Schedule(() => FailToLoad("the backend did not answer in time"), Timeout);
        ProfileManager.LoadProfile(_context, _identity, autoCreate: true, (_, save) => OnLoaded(save));
    }

    private void OnLoaded(SaveItem? save)
    {
        if (!_peer.IsIn(_context))
            Log.Info("warning :: player left before authorization completed step");
        if (IsOver)
            return;
        if (save == null)
        {
            FailToLoad("the backend could not load the profile");
            return;
        }

        var userId = _identity.UserId;
        if (!_openProfiles.TryOpen(userId))
        {
            // The older connection's last save is still to come, so what was loaded is out of date.
            StaticSingleton<ActorStorage>.Instance.GetActor(userId)?.Peer?.Disconnect(DisconnectCode.DuplicateUser);
            AskToRetry();
            return;
        }

        if (CreateProfile(save) is not { } profile)
            return;
        if (_options.SkipRejoin)
            ApplyResults();
        else
            new RejoinCheck(_context, profile.UserId, OnRejoinChecked).Start();
    }

    private Profile? CreateProfile(SaveItem save)
    {
        var userId = _identity.UserId;
        try
        {
            _profile = new Profile(_actor, save, _options.TestId, _options.CategoryId, _options.CategoryIndex);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            _actor.Inventory.Clear();
            _openProfiles.Close(userId);
            Fail("the profile could not be built");
            return null;
        }

        _profile.OnClosed += () => _openProfiles.Close(userId);
        _profile.ConfigurateSession(_options.SessionId);
        StaticSingleton<ActorStorage>.Instance.RegisterActor(_actor);
        return _profile;
    }

    private void OnRejoinChecked(RoomPassport? passport, MatchConfig? matchConfig)
    {
        if (IsOver)
            return;
        if (passport is not null && matchConfig != null)
        {
            _response.RejoinMatchConfig.Value = matchConfig;
            _response.RejoinRoomPassport.Value = passport;
        }

        ApplyResults();
    }

    private void ApplyResults() => _context.GetComponent<BattleResultProcessingComponent>()!.OnBattleResultProcessing(_peer, OnSaved);

    private void OnSaved(SaveOutcome outcome)
    {
        if (IsOver)
            return;
        if (outcome == SaveOutcome.Saved)
            Succeed(_profile!);
        else if (outcome == SaveOutcome.Refused)
            AskToRetry();
        else
            Fail("the profile could not be saved");
    }

    private void Succeed(Profile profile)
    {
        Log.Info($"user login :: login complete from peer id = {_peer.PeerId}; user id = {profile.UserId}");
        Log.Info($"user login :: user id = {profile.UserId}; Player ID = {IdentificatorHash.Encode(profile.UserId)}"); // see hosting.md
        _peer.SetReady();

        // A battle server admits a rejoining player by the session id of this status.
        _context.GetComponent<IUserStatusComponent>()!.Register(_actor, OnlineStatus.LobbyOnline);

        var access = profile.Save.Model.AccessData;
        _response.IsAuthorized.Value = true;
        _response.UserId.Value = profile.UserId;
        _response.ProfileFacebookId.Value = _identity.FacebookId;
        _response.ProfileGoogleId.Value = _identity.GoogleId;
        _response.ProfileAppleId.Value = _identity.AppleId;
        _response.IsDeveloper.Value = access.IsDeveloper;
        _response.IsGameMaster.Value = access.IsGameMaster;
        Answer();
    }

    private void AskToRetry()
    {
        _response.Queued.Value = true;
        if (!_isRepeated)
            _peer.EntryDeadline?.Restart(RetryTimeout);
        Refuse();
    }

    /// <summary>Fails the login, unless its request was only held up by others to the same service.</summary>
    private void FailToLoad(string reason)
    {
        if (!IsOver && ServiceBus.IsBusy(ServiceRequestCode.ProfileLoad))
            AskToRetry();
        else
            Fail(reason);
    }

    private void Fail(string reason)
    {
        if (IsOver)
            return;
        InformManager.ReportError(
            $"Can not create custom player for device id = {Secret.Mask(_identity.DeviceId)}, looks like authorization failed: {reason}");
        Refuse();
    }

    private void Refuse()
    {
        _profile?.Abandon();
        _response.RejoinMatchConfig.Cleanup();
        _response.RejoinRoomPassport.Cleanup();
        Answer();
    }

    private void Answer()
    {
        _isAnswered = true;
        _deadline?.Dispose();
        _peer.Send(_response);
        _provider?.Release(_peer); // may disconnect the client at once
    }
}
