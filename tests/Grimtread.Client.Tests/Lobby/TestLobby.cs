using Grimtread.Client.App.Sandbox;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Messages;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Client.Players;
using Vek.Core.Settings;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Lobby;

/// <summary>The real lobby scene with the sample player, connected to a fake server that the test controls.</summary>
internal sealed class TestLobby : IOfflineServerPeer, IDisposable
{
    private readonly List<INetworkRequest> _retained = [];

    public TestLobby()
    {
        SandboxLobby.LoadProfile();
        OfflineBridge.CreateServerPeer += CreateServerPeer;
        NetworkEngine.Instance.Connect(new ConnectionConfig("lobby", 1, ConnectionProtocol.Offline));
        Hero.Instance.OnHeroAuthorized(SandboxProfile.UserId);
        Enter(Client);
    }

    public TestClient Client { get; } = TestClient.WithProfile();

    /// <summary>The requests that the client has sent and the test has not answered.</summary>
    public List<INetworkRequest> Requests { get; } = [];

    /// <summary>The text of the last info message, or null when no message was shown.</summary>
    public string? Message => IsOpen<LobbyInfoWindow>() ? Window<LobbyInfoWindow>().Text.Value : null;

    public static void Enter(TestClient client)
    {
        var opening = SandboxLobby.Open();
        client.RunUntil(() => opening.IsCompleted);
        opening.GetAwaiter().GetResult();
        client.StepSeconds(0.3f);
    }

    public static bool IsOpen<T>() where T : Window => UIManager.Instance.IsWindowOpened<T>();

    public static T Window<T>() where T : Window => UIManager.Instance.GetWindow<T>()!;

    public T Show<T>(IWindowArgs? args = null) where T : Window
    {
        UIManager.Instance.Show<T>(args);
        Client.StepSeconds(0.4f);
        return Window<T>();
    }

    /// <summary>Clicks as a player would, and lets the transition end. Throws when the element is hidden or covered.</summary>
    public void Click(Component element)
    {
        Client.Host.Tap(element);
        Client.StepSeconds(0.4f);
    }

    public void Press(Key key)
    {
        Keyboard.Press(key);
        Client.Step();
        Keyboard.Release(key);
        Client.StepSeconds(0.4f);
    }

    public void LoseConnection()
    {
        Show<DisconnectedWindow>(new DisconnectedWindowArg(DisconnectedWindowArg.DisconnectCase.LostConnection, () => { }));
        Client.StepSeconds(1.5f);
    }

    /// <summary>Answers the oldest request. A granted one first changes the profile, as the server's inventory update does.</summary>
    public void Grant<T>(Action? changeProfile = null) where T : SuccessResponse<T>, new()
    {
        changeProfile?.Invoke();
        new InventoryUpdatedEvent().Launch();
        Respond<T>(response => response.IsSuccessful.Value = true);
    }

    public void Refuse<T>() where T : SuccessResponse<T>, new() => Respond<T>(response => response.IsSuccessful.Value = false);

    /// <summary>Answers the oldest request.</summary>
    public void Respond<T>(Action<T> fill) where T : class, INetworkResponse, new()
    {
        var response = NetworkPool.GetOperation<T>();
        response.TemporaryIdentifier = Requests[0].TemporaryIdentifier;
        fill(response);
        Requests.RemoveAt(0);
        Send(response);
    }

    public void Send(INetworkOperation operation)
    {
        OfflineBridge.ServerSendOperation(operation);
        Client.Step(3);
    }

    public void Dispose()
    {
        OfflineBridge.CreateServerPeer -= CreateServerPeer;
        _retained.ForEach(request => request.Release()); // else their finalizers log errors in a later test
        Client.Dispose();
    }

    void IOfflineServerPeer.Receive(INetworkOperation operation)
    {
        if (operation is not INetworkRequest request || request.GetType().Assembly != typeof(ApplyTalentsRequest).Assembly)
            return;

        request.Retain();
        _retained.Add(request);
        Requests.Add(request);
    }

    void IOfflineServerPeer.Disconnect(byte code)
    {
    }

    private IOfflineServerPeer CreateServerPeer(OfflineTransportPeer transportPeer) => this;
}
