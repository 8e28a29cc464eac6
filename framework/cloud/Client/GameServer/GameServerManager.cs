using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Rooms;
using Vek.Core.Registry;
using Vek.Network.Client;

namespace Vek.Cloud.Client.GameServer;

/// <summary>The state of the client's battle server session.</summary>
public sealed class GameServerManager : BaseManager<GameServerManager>
{
    // Subscribes before the manager does: on a disconnect the room is left first.
    private readonly GameServerObserver _observer = new();

    public GameServerManager() => NetworkEngine.Instance.OnSetStatus += OnSetStatus;

    public bool IsConnected { get; private set; }

    public bool IsAuthorized { get; private set; }

    /// <summary>The hero's identifier on the battle server. It keeps its value after a disconnect.</summary>
    public int PlayerIdentifier { get; private set; }

    /// <summary>The passport of the current or next battle. It keeps its value after a disconnect.</summary>
    public RoomPassport? Passport { get; private set; }

    public IRoom? Room => _observer.Room;

    public bool IsInRoom => Room != null;

    public void OnRoomPassportReceived(RoomPassport passport)
    {
        Passport = passport;
        CallbackManager.Instance.OnGameServerPassportReceived(passport);
    }

    public void OnConnected() => IsConnected = true;

    public void OnAuthorized(int playerIdentifier)
    {
        IsAuthorized = true;
        PlayerIdentifier = playerIdentifier;
        Hero.Instance.OnHeroAuthorized(playerIdentifier);
        CallbackManager.Instance.OnGameServerAuthorized(Hero.Instance.Player);
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected || !IsConnected)
            return;

        IsConnected = false;
        IsAuthorized = false;
        Hero.Instance.OnHeroDisconnected();
        CallbackManager.Instance.OnGameServerDisconnected(code);
        PlayerStorage.Instance.Clear(exceptHero: false);
    }
}
