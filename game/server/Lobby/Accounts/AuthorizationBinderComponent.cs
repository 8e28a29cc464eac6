/*
 * Serves three lobby requests that change which credentials lead to a profile. Each handler
 * prepares a HeldResponse with a failure result, returns it at once when a precondition fails, and
 * otherwise returns null and releases it later from a ProfileManager callback. Binding looks up
 * the profile that owns the submitted ids, then binds them, confirms them or merely reports the
 * other profile; merging is left to the separate merge request. The context is the sole field, so
 * the state of a request lives in locals that the callbacks capture.
 */
using Grimtread.Model.Accounts;
using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Server;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>Binds social accounts to the player's profile, merges the credentials of two profiles, and detaches the device.</summary>
public sealed class AuthorizationBinderComponent : IContextComponent
{
    private BaseContext _context = null!;

    /// <summary>True unless the identities hold different ids of the same social network.</summary>
    public static bool CanMerge(UserIdentity a, UserIdentity b) =>
        IsIdentityPropertyCanMerge(a.GoogleId, b.GoogleId)
        && IsIdentityPropertyCanMerge(a.AppleId, b.AppleId)
        && IsIdentityPropertyCanMerge(a.FacebookId, b.FacebookId);

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.AuthorizationBinder, IsRateLimited = true)]
    public INetworkResponse? OnAuthorizationBinderRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("auth :: binding request received, peed id = " + peer.PeerId);
        var bind = (AuthorizationBinderRequest)request;
        var held = new HeldResponse<AuthorizationBinderResponse>(request, peer);
        // Failed is the starting value, so the early return and the failed load need not set a
        // result; the other paths overwrite it through Release.
        held.Response.BindingResult.Value = (byte)SocialBindingResult.Failed;
        // Set before any exit, so a failed answer also tells the client which network it was
        // about.
        held.Response.CurrenSocial.Value = NetworkOf(bind);

        var potential = SocialIdVerifier.CreateIdentity(PlatformType.Undefined, string.Empty, bind.GoogleId, bind.AppleId, bind.FacebookId);
        // Needs both a profile on the peer and at least one social id in the verified identity;
        // otherwise the answer is an immediate Failed.
        if (peer.GetProfile()?.Identity is not { } current || !potential.IsBindingsExist)
            return held.Response;

        var requested = potential.Clone(); // the load completes the other one with the ids of the profile that it finds
        ProfileManager.LoadProfile(_context, potential, autoCreate: false, (isLoaded, save) =>
        {
            // Kept apart from a null save: a failed load says nothing about who owns the ids, so
            // binding them here could take ids that belong to another profile.
            if (!isLoaded)
            {
                Log.Info($"authorization :: binding failed, load request for identity = {potential} failed");
                held.Release();
            }
            else if (save == null)
            {
                BindUnusedIds(current, requested, held);
            }
            else if (potential.UserId == current.UserId)
            {
                Log.Info($"authorization :: binding identifies same profile for {current}; and {potential}; no action required");
                // Storage already links these ids to this profile, so only the identity held by
                // the session is brought up to date.
                current.UpdateBindings(requested.GoogleId, requested.AppleId, requested.FacebookId);
                Release(held, SocialBindingResult.Completed);
            }
            else
            {
                OfferOtherProfile(current, save, held);
            }
        });
        // Null because the answer comes later; each branch of the callback releases the held
        // response once, and a new branch must do the same.
        return null;
    }

    [RequestHandler(LobbyRequestCode.AuthorizationMerge, IsRateLimited = true)]
    public INetworkResponse? OnAuthorizationMergeRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("auth :: profile merge request received, peed id = " + peer.PeerId);
        var merge = (AuthorizationMergeRequest)request;
        var intoCurrent = merge.MergeIntoCurrent.Value;
        var held = new HeldResponse<AuthorizationMergeResponse>(request, peer);
        held.Response.Result.Value = false;

        // Built anew from the ids in this request; nothing is remembered from an earlier binding
        // request.
        var other = SocialIdVerifier.CreateIdentity(PlatformType.Undefined, string.Empty, merge.GoogleId, merge.AppleId, merge.FacebookId);
        if (peer.GetProfile()?.Identity is not { } current || !other.IsBindingsExist)
            return held.Response;

        ProfileManager.LoadProfile(_context, other, autoCreate: false, (_, save) =>
        {
            if (save == null)
                Log.Info($"authorization :: merge failed, load request for identity = {other} failed");
            // The check has to run after the load, which completes the other identity with the ids
            // of its profile. Before that, a conflict in an id that the client did not send would
            // go unnoticed.
            if (save == null || !CanMergeProfiles(current, other))
            {
                held.Release();
                return;
            }

            // The target is the profile that is kept as the destination and the donor gives its
            // credentials. With user 7 in session and user 9 found, true gives MergeCredentials(7,
            // 9) and false gives MergeCredentials(9, 7).
            var (target, donor) = intoCurrent ? (current, other) : (other, current);
            ProfileManager.MergeCredentials(_context, target.UserId, donor.UserId, isMerged =>
            {
                held.Response.Result.Value = isMerged;
                held.Release();
            });
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.DetachDevice, IsRateLimited = true)]
    public INetworkResponse? OnDeviceDetachRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("auth :: device detach request received, peed id = " + peer.PeerId);
        var held = new HeldResponse<DetachDeviceResponse>(request, peer);
        held.Response.Result.Value = false;
        if (peer.GetProfile()?.Identity is not { } identity)
            return held.Response;

        // Takes the device id from the session's own identity, so the request can't name another
        // device.
        ProfileManager.DetachDevice(_context, identity.DeviceId, isDetached =>
        {
            held.Response.Result.Value = isDetached;
            held.Release();
        });
        return null;
    }

    /// <summary>
    /// An id missing on either side is no conflict: "g1" with null passes, "g1" with "g1" passes,
    /// "g1" with "g2" fails.
    /// </summary>
    private static bool IsIdentityPropertyCanMerge(string? a, string? b) => string.IsNullOrEmpty(a) || string.IsNullOrEmpty(b) || a == b;

    /// <summary>
    /// Stricter than CanMerge, which accepts an identity without social ids because nothing
    /// conflicts; here both sides must have bindings.
    /// </summary>
    private static bool CanMergeProfiles(UserIdentity a, UserIdentity b) => CanMerge(a, b) && a.IsBindingsExist && b.IsBindingsExist;

    /// <summary>
    /// The first matching arm wins, so a request with both an Apple and a Google id counts as
    /// GameCenter. A null or empty id matches no arm.
    /// </summary>
    private static SocialNetworkType NetworkOf(AuthorizationBinderRequest request) => request switch
    {
        { AppleId.ValueOrDefault.Length: > 0 } => SocialNetworkType.GameCenter,
        { FacebookId.ValueOrDefault.Length: > 0 } => SocialNetworkType.Facebook,
        { GoogleId.ValueOrDefault.Length: > 0 } => SocialNetworkType.GooglePlay,
        _ => SocialNetworkType.Undefined,
    };

    private static void Release(HeldResponse<AuthorizationBinderResponse> held, SocialBindingResult result)
    {
        held.Response.BindingResult.Value = (byte)result;
        held.Release();
    }

    /// <summary>
    /// Changes neither profile: it sends a summary of the other one and says whether a merge is
    /// possible. A current profile without social bindings gets NewProfileWillLoaded even when no
    /// ids conflict.
    /// </summary>
    private static void OfferOtherProfile(UserIdentity current, SaveItem other, HeldResponse<AuthorizationBinderResponse> held)
    {
        var canMerge = CanMergeProfiles(current, other.UserIdentity);
        var finding = "authorization :: binding identifies different profile, can merge = " + canMerge;
        Log.Info($"{finding}, current is =  {current}");
        Log.Info($"{finding}, potential is =  {other.UserIdentity}");
        held.Response.AnotherProfileInfo.Value = other.CreateProfileInfo();
        Release(held, canMerge ? SocialBindingResult.CanMerge : SocialBindingResult.NewProfileWillLoaded);
    }

    /// <summary>
    /// Reached when no profile owns the ids. They go to the current profile unless it already holds
    /// a different id of the same network, in which case nothing is stored and the client learns
    /// that a new profile can be created.
    /// </summary>
    private void BindUnusedIds(UserIdentity current, UserIdentity requested, HeldResponse<AuthorizationBinderResponse> held)
    {
        Log.Info("authorization :: binding potential profile not found it will be seted to " + current);
        if (!CanMerge(current, requested))
        {
            Log.Info("authorization :: new profile can be created for identity = " + requested);
            Release(held, SocialBindingResult.NewProfileWillCreated);
            return;
        }

        ProfileManager.SetCredentials(_context, current.UserId, requested.GoogleId, requested.AppleId, requested.FacebookId, isBound =>
        {
            Log.Info($"authorization :: binding for identity = {current} completed, result = {isBound}");
            // The session's identity changes only after storage has accepted the ids, so a failed
            // write leaves the two in agreement.
            if (isBound)
                current.UpdateBindings(requested.GoogleId, requested.AppleId, requested.FacebookId);
            Release(held, isBound ? SocialBindingResult.Completed : SocialBindingResult.Failed);
        });
    }
}
