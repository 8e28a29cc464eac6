using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

/// <summary>The server-side state of a player, from login until the connection closes.</summary>
public sealed class Actor : IPeerData
{
    // The name is sent to all players in a room or group, so an oversized one would prevent them from joining.
    private const int MaxNameLength = 64;

    private static int _actorCounter;

    private readonly Lock _disposeLock = new();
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

    /// <summary>Raised after each change to the player's public information.</summary>
    public event EventHandler? OnInformationChanged;

    /// <summary>The ID by which clients identify the player. Unique within this process, starting at 1.</summary>
    public int PlayerId { get; }

    /// <summary>The session ID that the client logged in with.</summary>
    public int SessionId { get; }

    /// <summary>The account ID.</summary>
    public int UserId { get; private set; }

    public string UserName { get; private set; }

    /// <inheritdoc cref="IClientPeer.Ping"/>
    public int Ping => Peer?.Ping ?? 0;

    /// <summary>
    /// Game-specific player data, such as the profile. It is disposed with the actor, which saves it. A value set after the actor's
    /// disposal is disposed immediately.
    /// </summary>
    public IDisposable? CustomData
    {
        get => _customData;
        set
        {
            lock (_disposeLock)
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
            lock (_disposeLock)
                return _isDisposed;
        }
    }

    public void ChangeName(string name)
    {
        if (name != UserName)
            ChangeInformation(UserId, name);
    }

    /// <summary>Applies the values that aren't empty or 0, then notifies the player and the listeners even if nothing changed.</summary>
    public void ChangeInformation(int userId, string? name)
    {
        if (!string.IsNullOrEmpty(name))
            UserName = Shorten(name);

        if (userId != 0)
            UserId = userId;

        var param = new PlayerParam();
        FillPlayerParam(param);
        OnInformationChanged?.Invoke(this, param);
        Peer?.SendPlayerInfo(param);
    }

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
        lock (_disposeLock)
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
        : name[..(char.IsHighSurrogate(name[MaxNameLength - 1]) ? MaxNameLength - 1 : MaxNameLength)]; // don't split a surrogate pair
}

/// <summary>The players logged in to this process, by account ID.</summary>
public sealed class ActorStorage
{
    private readonly Dictionary<int, Actor> _actors = [];

    /// <summary>Registers an actor, replacing any earlier one of the same account. Ignores a disposed actor.</summary>
    public void RegisterActor(Actor actor)
    {
        lock (_actors)
        {
            if (!actor.IsDisposed)
                _actors[actor.UserId] = actor;
        }
    }

    /// <summary>Unregisters an actor, unless a newer login of the same account has replaced it.</summary>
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
