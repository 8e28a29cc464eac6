using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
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
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Battle.Offline;

/// <summary>
/// The battle server's end of the support link, through which a client that hosts a battle stores its result. The link presents no
/// passport, so the user's presence record determines which battle it is authorised for. The client sends the result over new links until
/// one of them confirms it, so the passport outlives the result for as long as that takes.
/// </summary>
public sealed class SupportOfflineModeComponent : IContextComponent
{
    private const long ProofTimeout = 15_000;

    /// <summary>Milliseconds for which a client can still ask whether its result has been stored.</summary>
    private const long ConfirmationWindow = 120_000;

    // Bounds the backend requests that one connection can cause. An honest client makes two such requests.
    private const int MaxStorageRequests = 4;

    /// <summary>Milliseconds for which the age of a battle is measured. No battle takes longer.</summary>
    private const long MaxBattleAge = 3_600_000;

    private readonly Dictionary<IClientPeer, Link> _links = [];

    // Measure the time since a battle's first link, by passport hash. The passport's timestamp is from another server's clock.
    private readonly Dictionary<string, Stopwatch> _ages = [];
    private BaseContext _context = null!;
    private IUserStatusComponent _status = null!;
    private IPresenceComponent _presence = null!;
    private IPassportStorageComponent _passports = null!;
    private IBattleConfigurationStorageComponent _configurations = null!;
    private IBattleResultStorageComponent _results = null!;

    public void Init(BaseContext context)
    {
        _context = context;
        _status = context.RequireComponent<IUserStatusComponent>();
        _presence = context.RequireComponent<IPresenceComponent>();
        _passports = context.RequireComponent<IPassportStorageComponent>();
        _configurations = context.RequireComponent<IBattleConfigurationStorageComponent>();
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
        RespondAfterProof(
            peer, request.CreateResponse<SaveBattleResultResponse>(), (link, passport, respond) => Save(link, passport, result, respond));
        return null;
    }

    /// <summary>
    /// Confirms that the battle is over. The passport stays: the result, which needs it, arrives later, and perhaps over another link.
    /// </summary>
    [RequestHandler(BattleRequestCode.DeleteRoomPassport)]
    public INetworkResponse? OnDeleteRoomPassportRequest(INetworkRequest request, IClientPeer peer)
    {
        var token = ((DeleteRoomPassportRequest)request).RoomPassportToken.Value;
        RespondAfterProof(peer, request.CreateResponse<DeleteRoomPassportResponse>(), (link, passport, respond) =>
        {
            Log.Info("[SupportOfflineModeComponent] OnDeleteRoomPassportRequest userId = " + link.Actor.UserId);
            respond(token == passport.Token);
        });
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

    /// <summary>Handles the request once the link is verified, in the order of arrival.</summary>
    private void RespondAfterProof<T>(IClientPeer peer, T response, Action<Link, RoomPassport, Action<bool>> handle)
        where T : SuccessResponse<T>
    {
        if (GetLink(peer) is not { } link || ++link.StorageRequests > MaxStorageRequests)
        {
            Respond(false);
            return;
        }

        link.Waiting.Enqueue(() =>
        {
            if (link.Passport is { } passport)
                handle(link, passport, Respond);
            else
                Respond(false);
        });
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
        link.Peer.EntryDeadline?.Suspend();
        link.PendingProof = timeout = _context.Schedule(() => Complete(null, null), ProofTimeout);
        _presence.VerifySession(link.Actor, status =>
        {
            if (status is { PassportToken.Length: > 0 })
                _passports.LoadPassport(status.PassportToken, OnPassport);
            else
                Complete(null, null);
        });

        void OnPassport(RoomPassport? passport)
        {
            if (passport is { IsOfflineMode: true })
                _configurations.Load(passport.Token, battle => Complete(passport, battle));
            else
                Complete(null, null);
        }

        void Complete(RoomPassport? passport, BattleConfiguration? battle)
        {
            if (link.PendingProof != timeout)
                return;

            timeout!.Dispose();
            link.PendingProof = null;
            if (passport is not null && battle != null)
                Accept(link, passport, battle);
            else
                Log.Info($"support offline mode :: no offline battle proven for user id = {link.Actor.UserId}");

            RunWaiting(link);
            link.Peer.EntryDeadline?.Resume(); // may disconnect the client at once
        }
    }

    private void Accept(Link link, RoomPassport passport, BattleConfiguration battle)
    {
        // A link that this one replaces must not report later that the player has left, nor keep its slot.
        foreach (var earlier in _links.Values.Where(other => other.Passport == passport))
        {
            earlier.Passport = null;
            earlier.Peer.Disconnect(DisconnectCode.DuplicateUser);
        }

        (link.Passport, link.Battle) = (passport, battle);
        link.Peer.SetReady();
        if (_ages.TryAdd(passport.Hash, link.Age))
            _context.Schedule(() => _ages.Remove(passport.Hash), MaxBattleAge);
        if (_links.ContainsKey(link.Peer))
            _status.Register(link.Actor, OnlineStatus.BattleStarted);
    }

    private static void RunWaiting(Link link)
    {
        while (link.Waiting.TryDequeue(out var request))
            request();
    }

    private void Save(Link link, RoomPassport passport, BattleResult result, Action<bool> respond)
    {
        var userId = link.Actor.UserId;

        var linkedFor = _ages.GetValueOrDefault(passport.Hash)?.ElapsedMilliseconds ?? 0;
        var age = Math.Max(TimeInfo.GlobalTimestamp - passport.CreationTimestamp, linkedFor);
        if (!SoloResult.TryAccept(result, userId, passport, link.Battle!, age))
        {
            respond(false);
            return;
        }

        Log.Info("[SupportOfflineModeComponent] OnSaveBattleResultRequest userId = " + userId);
        _results.SaveResult(result, userId, isStored => // repeating is safe: the backend keeps one result for each passport
        {
            if (isStored)
                _context.Schedule(() => _passports.DeletePassport(passport.Token), ConfirmationWindow);
            respond(isStored);
        });
    }

    private sealed class Link(IClientPeer peer, Actor actor)
    {
        public IClientPeer Peer => peer;

        public Actor Actor => actor;

        /// <summary>The passport of the offline battle that the link is authorised for; null until that is verified.</summary>
        public RoomPassport? Passport { get; set; }

        /// <summary>The battle of <see cref="Passport"/> as matchmaking has formed it.</summary>
        public BattleConfiguration? Battle { get; set; }

        /// <summary>Measures the time since the link's first request.</summary>
        public Stopwatch Age { get; } = Stopwatch.StartNew();

        /// <summary>The timeout of the running session check, or null.</summary>
        public IDisposable? PendingProof { get; set; }

        public Queue<Action> Waiting { get; } = [];

        public int StorageRequests { get; set; }
    }
}
