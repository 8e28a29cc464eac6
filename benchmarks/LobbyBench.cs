/*
 * Measures the frame rate of two lobby screens in a real window. Run loads a profile, opens the
 * lobby and calls Measure for the main screen, for the main screen with the hangar redrawn each
 * frame, and for the trophy road. Measure steps 120 frames, checks that the expected window is
 * open and prints the figures of 400 more. The headline is the lower rate of the first and the
 * last; the screen in motion is only printed.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.TrophyRoad;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Bench;

public sealed class LobbyBench : Bench
{
    private const int WarmUpFrames = 120;
    private const int Frames = 400;

    public override string Name => "lobby";

    public override string Summary => "frames a second of the main screen or the trophy road at 1280 x 720, whichever is slower";

    public override void Run()
    {
        RenderSettings.AdaptsToMachine = false; // Every run must render the same image.
        using var host = new WindowedHost(new WindowOptions { Title = Name, FrameCap = 0 });
        using var client = new SteppedClient(host.StepOnce);
        SandboxLobby.LoadProfile();
        // Not awaited, because opening can go on while Measure steps its warm-up frames.
        SandboxLobby.Open().Forget();
        var mainScreen = Measure<LobbyMainInterface>(client, "main screen");

        // While the player turns the camera, the hangar is rendered in every frame.
        Camera.Main!.ReusesUnchangedFrame = false;
        Measure<LobbyMainInterface>(client, "main screen in motion");
        UIManager.Instance.Show<LobbyTrophyWindow>();
        // The camera still redraws every frame here, as the setting above isn't put back.
        var trophyRoad = Measure<LobbyTrophyWindow>(client, "trophy road");
        Figure("frames a second", Math.Min(mainScreen, trophyRoad), "fps");
    }

    private static double Measure<T>(SteppedClient client, string screen) where T : Window
    {
        for (var i = 0; i < WarmUpFrames; i++)
            client.Step();
        // Checked after the warm-up, when the window has had 120 frames to open.
        if (!UIManager.Instance.IsWindowOpened<T>())
            throw new InvalidOperationException($"The {screen} is not open.");

        var (times, garbage, processorTime) = client.Measure(Frames);
        // Times are in milliseconds: an average of 5 ms gives 200 frames a second.
        var framesPerSecond = 1000 / times.Average();
        Figure($"{screen}, garbage per frame", garbage, "bytes");
        Figure($"{screen}, processor time per frame", processorTime, "ms");
        // Index 396 of 400, which is the 99th percentile only while client.Measure returns the
        // times in ascending order.
        Figure($"{screen}, 99th percentile frame time", times[Frames * 99 / 100], "ms");
        Figure($"{screen}, frames a second", framesPerSecond, "fps");
        return framesPerSecond;
    }
}
