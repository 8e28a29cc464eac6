/*
 * Opens the lobby with a sample player and then the screen named by the first argument, or "main"
 * when there is none. LobbyScreens supplies the action that shows the screen.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Lobby;
using Vek.Engine.Routines;

namespace Grimtread.Gallery;

/// <summary>The real lobby with a made-up player. The first argument names the screen to open.</summary>
public sealed class LobbyScene : ClientScene
{
    public override string Name => "lobby";

    public override string Summary => "[screen] The lobby and the common dialogs: " + string.Join(' ', LobbyScreens.All.Keys);

    public override float ScreenshotSeconds => 3f;

    public override void Build() => LobbySceneBuilder.Build();

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        var screen = arguments.ElementAtOrDefault(0) ?? "main";
        // An unknown name is rejected before the profile is loaded, and the message lists the
        // valid names through Summary.
        if (!LobbyScreens.All.TryGetValue(screen, out var show))
            throw new ArgumentException($"There is no screen \"{screen}\". {Summary}");

        SandboxLobby.LoadProfile();
        OpenScreen(show).Forget();
    }

    private static async Task OpenScreen(Action show)
    {
        // The screen's action runs only after the lobby has opened.
        await SandboxLobby.Open();
        show();
    }
}
