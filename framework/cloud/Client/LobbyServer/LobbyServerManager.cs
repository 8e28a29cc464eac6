using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Core.Registry;
using Vek.Core.Settings;
using Vek.Network.Client;

namespace Vek.Cloud.Client.LobbyServer;

/// <summary>The state of the client's lobby server session.</summary>
public sealed class LobbyServerManager : BaseManager<LobbyServerManager>
{
    private readonly List<IConnectionConfig> _customLobbyServers = [];

    // Subscribes before the manager does: on a disconnect the group is left first.
    private readonly LobbyServerObserver _observer = new();

    public LobbyServerManager() => NetworkEngine.Instance.OnSetStatus += OnSetNetworkStatus;

    public bool ConnectedToLobbyServer { get; private set; }

    public bool IsAuthorized { get; private set; }

    /// <summary>The hero's identifier on the lobby server. It keeps its value after a disconnect.</summary>
    public int PlayerIdentifier { get; private set; }

    public bool IsInGroup => _observer.Group != null;

    /// <summary>Lobby servers configured on the client. They come before the master server's in the list of candidates.</summary>
    public IReadOnlyList<IConnectionConfig> CustomLobbyServers => _customLobbyServers;

    public void AddCustomLobbyServer(IConnectionConfig server) => _customLobbyServers.Add(server);

    public void ClearCustomServers() => _customLobbyServers.Clear();

    /// <summary>Not supported: returns false.</summary>
    public bool FetchGroupList() => false;

    /// <summary>Not supported: returns false.</summary>
    public bool FetchFriendList(IEnumerable<string> expectedFriends) => false;

    public void OnConnected() => ConnectedToLobbyServer = true;

    public void OnAuthorized(int playerIdentifier)
    {
        IsAuthorized = true;
        PlayerIdentifier = playerIdentifier;
        Hero.Instance.OnHeroAuthorized(playerIdentifier);
        CallbackManager.Instance.OnLobbyServerAuthorized(Hero.Instance.Player);
    }

    private void OnSetNetworkStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected || !ConnectedToLobbyServer)
            return;

        ConnectedToLobbyServer = false;
        IsAuthorized = false;
        Hero.Instance.OnHeroDisconnected();
        CallbackManager.Instance.OnLobbyServerDisconnected(code);
        PlayerStorage.Instance.Clear(exceptHero: false);
    }
}
