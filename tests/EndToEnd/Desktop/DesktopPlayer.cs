using System.Diagnostics;
using EndToEnd.Tests.Servers;
using Vek.Testing;

namespace EndToEnd.Tests.Desktop;

/// <summary>
/// Plays the desktop program with real X events and follows its progress in the log. Saves a screenshot every 30 s, not more often: on a
/// busy machine, each stops the game for seconds.
/// </summary>
internal sealed class DesktopPlayer(TemporaryHome home, VirtualScreen screen, string[]? command = null) : IDisposable
{
    public const string LobbyShown = "start :: lobby shown";

    /// <summary>The centre of the button that repeats a failed login, in a window of 1280 x 720.</summary>
    public static readonly (int, int) TryAgain = (640, 453);

    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(4); // a whole wave battle on a busy machine

    // Button centres in a window of 1280 x 720.
    private static readonly (int, int) Agree = (640, 510);
    private static readonly (int, int) SkipTutorial = (1170, 38);

    private int _logPosition;

    public GameProcess Game { get; } = new(home, new()
    {
        [VirtualScreen.DisplayVariable] = screen.Display,
        ["GRIMTREAD_SCREENSHOTS"] = string.Join(',', Enumerable.Range(1, 20).Select(index => index * 30)),
    }, command);

    public static string Opened(string window) => "opening window " + window;

    /// <summary>Agrees to the terms, drives a little, and skips the rest of the first battle.</summary>
    public void EnterLobbyForTheFirstTime()
    {
        WaitFor(Opened("PrivacyPolicyWindow"));
        ClickUntil("loading all game configs", Agree);

        WaitFor(Opened("TutorialBattleWidget"));
        screen.Send("keydown w sleep 1 keyup w");
        ClickUntil(Opened("BattleEndWidget"), SkipTutorial);

        WaitFor(LobbyShown);
    }

    /// <summary>Waits for the text to appear in the log after the text that was last waited for.</summary>
    public void WaitFor(string text) => RepeatUntil(text, "sleep 0.1");

    /// <summary>Clicks until the log shows the effect: buttons ignore clicks while their window fades in.</summary>
    public void ClickUntil(string text, (int X, int Y) button) => RepeatUntil(text, $"mousemove {button.X} {button.Y} click 1 sleep 0.7");

    /// <summary>Sends the xdotool commands again and again until the text appears in the log.</summary>
    public void RepeatUntil(string text, string commands)
    {
        var waited = Stopwatch.StartNew();
        int position;
        while ((position = Game.Output.IndexOf(text, _logPosition, StringComparison.Ordinal)) < 0)
        {
            Assert.True(waited.Elapsed < Timeout && !Game.HasExited, $"The game has not logged \"{text}\".");
            screen.Send(commands);
        }

        _logPosition = position + text.Length;
    }

    public void Dispose() => Game.Dispose();
}
