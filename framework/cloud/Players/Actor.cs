using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

/// <summary>The player behind a peer, from the login until the connection ends.</summary>
public sealed class Actor : IPeerData
{
    // All others in a room or group are told the name: an endless one would keep them out.
    private const int MaxNameLength = 64;

    private static int _actorCounter;

    private readonly Lock _end = new();
    private IDisposable? _customData;
    private bool _isDisposed;

    public Actor(int userId, string userName, int sessionId)
    {
        PlayerId = Interlocked.Increment(ref _actorCounter);
        UserId = userId;
        UserName = Shorten(userName);
        SessionId = sessionId;
        Inventory = new Inventory(this);
    }

    public delegate void EventHandler(Actor actor, PlayerParam param);

    /// <summary>Raised after every change of what others see.</summary>
    public event EventHandler? OnInformationChanged;

    /// <summary>Names the player to the clients; unique in this process, from 1.</summary>
    public int PlayerId { get; }

    /// <summary>With what the client logged in.</summary>
    public int SessionId { get; }

    /// <summary>The account.</summary>
    public int UserId { get; private set; }

    public string UserName { get; private set; }

    /// <summary>In milliseconds, as the client reported it; 0 when it didn't.</summary>
    public int Ping { get; private set; }

    /// <summary>
    /// What the game keeps for the player, such as the profile. It is disposed with the actor, which saves it; what comes after the player
    /// has gone is disposed at once.
    /// </summary>
    public IDisposable? CustomData
    {
        get => _customData;
        set
        {
            lock (_end)
            {
                if (!_isDisposed)
                {
                    _customData = value;
                    return;
                }
            }

            value?.Dispose();
        }
    }

    public IClientPeer? Peer { get; set; }

    public Inventory Inventory { get; }

    public GameWorldData GameWorldData { get; } = new();

    internal bool IsDisposed
    {
        get
        {
            lock (_end)
                return _isDisposed;
        }
    }

    public void ChangeName(string name)
    {
        if (name != UserName)
            ChangeInformation(UserId, name, Ping);
    }

    /// <summary>Takes over what isn't empty or 0, and tells the player and the others in any case.</summary>
    public void ChangeInformation(int userId, string? name, int ping)
    {
        if (!string.IsNullOrEmpty(name))
            UserName = Shorten(name);

        if (userId != 0)
            UserId = userId;

        if (ping != 0)
            Ping = ping;

        var param = new PlayerParam();
        FillPlayerParam(param);
        OnInformationChanged?.Invoke(this, param);
        Peer?.SendPlayerInfo(param);
    }

    /// <summary>
    /// What a client says about itself. Only the ping is its own business: the account and the name were settled at the login, and the
    /// answer shows them unchanged.
    /// </summary>
    public void OnClientInformation(PlayerInfoRequest request) =>
        ChangeInformation(0, null, request.Ping.IsInitialized ? Math.Max((int)request.Ping.Value, 0) : 0);

    public void FillPlayerParam(PlayerParam param)
    {
        param.PlayerIdentifier.Value = PlayerId;
        param.Name.Value = UserName;
        param.Ping.Value = Ping;
        param.UserId.Value = UserId;
    }

    public void Dispose()
    {
        IDisposable? customData;
        lock (_end)
        {
            if (_isDisposed)
                return;

            _isDisposed = true;
            customData = _customData;
            _customData = null;
        }

        StaticSingleton<ActorStorage>.Instance.UnregisterActor(this);
        customData?.Dispose();
    }

    private static string Shorten(string name) => name.Length <= MaxNameLength
        ? name
        : name[..(char.IsHighSurrogate(name[MaxNameLength - 1]) ? MaxNameLength - 1 : MaxNameLength)]; // half a letter can't be sent
}

/// <summary>The players who have logged in to this process, by their accounts.</summary>
public sealed class ActorStorage
{
    private readonly Dictionary<int, Actor> _actors = [];

    /// <summary>Takes the place of an earlier actor of the same account. One who has gone meanwhile is not registered any more.</summary>
    public void RegisterActor(Actor actor)
    {
        lock (_actors)
        {
            if (!actor.IsDisposed)
                _actors[actor.UserId] = actor;
        }
    }

    /// <summary>Leaves an actor alone who has logged in with the same account since.</summary>
    public void UnregisterActor(Actor actor)
    {
        lock (_actors)
        {
            if (_actors.GetValueOrDefault(actor.UserId) == actor)
                _actors.Remove(actor.UserId);
        }
    }

    public Actor? GetActor(int userId)
    {
        lock (_actors)
            return _actors.GetValueOrDefault(userId);
    }
}
