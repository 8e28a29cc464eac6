using EndToEnd.Tests.Players;
using EndToEnd.Tests.Servers;
using Grimtread.Client.App.Loading;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Tutorials;
using Vek.Engine.Storage;
using Vek.Network;
using Vek.Toolkit.Windows;
using Deployment = EndToEnd.Tests.Servers.Deployment;

namespace EndToEnd.Tests.Client;

/// <summary>The real client, headless and in the test's process, against real server processes.</summary>
[Collection(nameof(InProcessClients))]
public abstract class ClientFixture : IDisposable
{
    protected const string DeveloperDevice = "developer";

    private readonly OutsideServices _services = OutsideServices.Current;

    protected ClientFixture()
    {
        OutsideServices.Current = _services with { ApiGateDevelopment = Servers.MasterServer };
        Client = new TestClient(home: Path.Combine(Servers.Home, "player"));
    }

    private protected Deployment Servers { get; } =
        new($$"""{{Deployment.EmbeddedBus()}}, "backend": { {{Deployment.Developers("ann", DeveloperDevice)}} }""");

    private protected TestClient Client { get; private set; }

    private protected ServerProcess Lobby { get; private set; } = null!;

    private protected ServerProcess BattleServer { get; private set; } = null!;

    protected int LobbyPort { get; private set; }

    protected static UIManager UI => UIManager.Instance;

    protected static bool IsInLobby => SceneManager.CurrentScene == SceneName.LobbyScene && !SceneManager.ManualTransitionDisabled;

    public void Dispose()
    {
        Client.Dispose();
        Servers.Dispose();
        OutsideServices.Current = _services;
        GC.SuppressFinalize(this);
    }

    protected static void Play(GameMode mode, MapConfig.Identifier map)
    {
        BattleRotationManager.Instance.SetCommon(mode, map);
        SceneManager.ProcessToBattleScene();
    }

    protected void StartPlayerServers()
    {
        BattleServer = Servers.StartBattleServer(out _);
        Lobby = Servers.StartLobby(out var port);
        LobbyPort = port;
        Lobby.WaitFor("Game server context started");

        // On a busy machine, the first login on new servers can take too long, and is refused until they are quicker.
        var first = CreateCrowd().Add("first");
        first.EnterLobby(port);
        first.Leave();
    }

    /// <summary>
    /// Starts the game for a player who has agreed and finished the tutorial on this device, without waiting for anything.
    /// </summary>
    protected void LaunchAfterTutorial()
    {
        StoredSettings.SetInt("isApplied", 1);
        LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Completed;
        Client.Launch();
    }

    /// <summary>Waits for the lobby. A login that takes too long on a busy machine is refused: then it tries again.</summary>
    protected void EnterLobby() => Client.WaitUntil(() =>
    {
        if (UI.IsWindowOpened<LoadingErrorWindow>())
            UI.GetWindow<LoadingErrorWindow>()!.ButtonRetry.Click();

        return IsInLobby;
    });

    /// <summary>Quits the game and starts it again with the same user folder.</summary>
    protected void RestartClient()
    {
        var home = UserFolder.Root;
        Client.Dispose();
        Client = new TestClient(home: home);
        Client.Launch();
    }

    /// <summary>Scripted players beside the client, until it loads its configuration.</summary>
    private protected Crowd CreateCrowd()
    {
        NetworkPool.IsEnabled = false; // they keep the messages that they receive
        return new Crowd(Servers.ClientGate, Client.WaitFrame);
    }

    protected bool HasLogged(string text) => Client.Log.Lines.Any(line => line.Contains(text, StringComparison.Ordinal));
}
