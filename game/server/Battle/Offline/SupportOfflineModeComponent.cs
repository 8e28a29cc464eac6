using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Grimtread.Server.Battle.Admission;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Battle.Offline;

/// <summary>
/// The battle server's end of the support link, through which a client that hosts a battle stores its result and deletes its passport. The
/// link presents no passport, so the user's presence record determines which battle it is authorised for.
/// </summary>
public sealed class SupportOfflineModeComponent : IContextComponent
{
    private const long ProofTimeout = 15_000;

    // Bounds the backend requests that one connection can cause. An honest client makes two such requests.
    private const int MaxStorageRequests = 4;

    private readonly Dictionary<IClientPeer, Link> _links = [];
    private BaseContext _context = null!;
    private IUserStatusComponent _status = null!;
    private IPresenceComponent _presence = null!;
    private IPassportStorageComponent _passports = null!;
    private IBattleResultStorageComponent _results = null!;

    public void Init(BaseContext context)
    {
        _context = context;
        _status = context.RequireComponent<IUserStatusComponent>();
        _presence = context.RequireComponent<IPresenceComponent>();
        _passports = context.RequireComponent<IPassportStorageComponent>();
        _results = context.RequireComponent<IBattleResultStorageComponent>();
    }

    /// <summary>
    /// Keeps the link alive. The first request starts the session check, so that the player shows as in battle from then on.
    /// </summary>
    [RequestHandler(BattleRequestCode.RefreshStatus)]
    public INetworkResponse? OnRefreshStatusRequest(INetworkRequest request, IClientPeer peer)
    {
        if (!_links.ContainsKey(peer) && GetLink(peer) is { } link)
            StartProof(link);

        return null;
    }

    [RequestHandler(BattleRequestCode.SaveBattleResult)]
    public INetworkResponse? OnSaveBattleResultRequest(INetworkRequest request, IClientPeer peer)
    {
        var result = ((SaveBattleResultRequest)request).BattleResult.Value;
        RespondAfterProof(peer, request.CreateResponse<SaveBattleResultResponse>(), (link, passport) => TrySave(link, passport, result));
        return null;
    }

    [RequestHandler(BattleRequestCode.DeleteRoomPassport)]
    public INetworkResponse? OnDeleteRoomPassportRequest(INetworkRequest request, IClientPeer peer)
    {
        var token = ((DeleteRoomPassportRequest)request).RoomPassportToken.Value;
        RespondAfterProof(peer, request.CreateResponse<DeleteRoomPassportResponse>(), (link, passport) => TryDelete(link, passport, token));
        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (_links.Remove(peer, out var link) && link.Passport != null)
            _status.Register(link.Actor, OnlineStatus.BattleFinished);
    }

    /// <summary>Returns the peer's link, or null before the peer has authenticated.</summary>
    private Link? GetLink(IClientPeer peer)
    {
        if (!_links.TryGetValue(peer, out var link) && peer.Context == _context && peer.GetActor() is { } actor)
            _links.Add(peer, link = new Link(peer, actor));

        return link;
    }

    /// <summary>
    /// Responds once the link is verified. Requests keep their order: the client deletes its passport before it saves the result.
    /// </summary>
    private void RespondAfterProof<T>(IClientPeer peer, T response, Func<Link, RoomPassport, bool> handle)
        where T : SuccessResponse<T>
    {
        if (GetLink(peer) is not { } link || ++link.StorageRequests > MaxStorageRequests)
        {
            Respond(false);
            return;
        }

        link.Waiting.Enqueue(() => Respond(link.Passport is { } passport && handle(link, passport)));
        if (link.Passport != null)
            RunWaiting(link);
        else if (link.PendingProof == null)
            StartProof(link);

        void Respond(bool isSuccessful)
        {
            response.IsSuccessful.Value = isSuccessful;
            peer.Send(response);
        }
    }

    // The check continues if the peer disconnects meanwhile: a result that arrived just before still counts.
    private void StartProof(Link link)
    {
        IDisposable? timeout = null;
        link.PendingProof = timeout = _context.Schedule(() => Complete(null), ProofTimeout);
        _presence.VerifySession(link.Actor, status =>
        {
            if (status is { PassportToken.Length: > 0 })
                _passports.LoadPassport(status.PassportToken, Complete);
            else
                Complete(null);
        });

        void Complete(RoomPassport? passport)
        {
            if (link.PendingProof != timeout)
                return;

            timeout!.Dispose();
            link.PendingProof = null;
            if (passport is { IsOfflineMode: true })
                Accept(link, passport);
            else
                Log.Info($"support offline mode :: no offline battle proven for user id = {link.Actor.UserId}");

            RunWaiting(link);
        }
    }

    private void Accept(Link link, RoomPassport passport)
    {
        // One link per battle, or each could save a result for it.
        foreach (var earlier in _links.Values.Where(other => other.Passport == passport))
            earlier.Passport = null;

        link.Passport = passport;
        if (_links.ContainsKey(link.Peer))
            _status.Register(link.Actor, OnlineStatus.BattleStarted);
    }

    private static void RunWaiting(Link link)
    {
        while (link.Waiting.TryDequeue(out var request))
            request();
    }

    private bool TrySave(Link link, RoomPassport passport, BattleResult result)
    {
        var userId = link.Actor.UserId;
        if (link.HasSaved || result.PassportHash != passport.Hash || result.Opponents?.Exists(other => other.UserId == userId) != true)
            return false;

        // The wave mode has no round time, so the longest life of a room is the limit.
        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        var maxDuration = (long)(1000 * Math.Max(gameplay.RegularRoomMaxLifetime, gameplay.SpecialRoomMaxLifetime));
        result.BattleDuration = Math.Clamp(result.BattleDuration, 0, maxDuration);
        result.EndTimestamp = TimeInfo.GlobalTimestamp;
        result.StartTimestamp = result.EndTimestamp - result.BattleDuration;
        foreach (var record in result.OpponentsResult ?? [])
        {
            record.NeedValidation = true;
            record.GainedRegularTokens = 0; // no room grants any, but the lobby would credit them
        }

        link.HasSaved = true;
        _results.SaveResult(result, [userId]);
        DeletePassport(link, passport); // without it a new link can't prove this battle again
        Log.Info("[SupportOfflineModeComponent] OnSaveBattleResultRequest userId = " + userId);
        return true;
    }

    private bool TryDelete(Link link, RoomPassport passport, string token)
    {
        if (token != passport.Token)
            return false;

        DeletePassport(link, passport);
        Log.Info("[SupportOfflineModeComponent] OnDeleteRoomPassportRequest userId = " + link.Actor.UserId);
        return true;
    }

    private void DeletePassport(Link link, RoomPassport passport)
    {
        if (!link.HasDeleted)
            _passports.DeletePassport(passport.Token);

        link.HasDeleted = true;
    }

    private sealed class Link(IClientPeer peer, Actor actor)
    {
        public IClientPeer Peer => peer;

        public Actor Actor => actor;

        /// <summary>The passport of the offline battle that the link is authorised for; null until that is verified.</summary>
        public RoomPassport? Passport { get; set; }

        /// <summary>The timeout of the running session check, or null.</summary>
        public IDisposable? PendingProof { get; set; }

        public Queue<Action> Waiting { get; } = [];

        public int StorageRequests { get; set; }

        public bool HasSaved { get; set; }

        public bool HasDeleted { get; set; }
    }
}
