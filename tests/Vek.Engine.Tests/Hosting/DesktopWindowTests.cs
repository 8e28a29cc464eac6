using System.Diagnostics;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Testing;

namespace Vek.Engine.Tests.Hosting;

/// <summary>A window of half the screen's size under a real window manager.</summary>
public sealed class DesktopWindowTests : IDisposable
{
    private const string WaylandVariable = "WAYLAND_DISPLAY";
    private const int ScreenWidth = 1280;
    private const int ScreenHeight = 720;
    private const int Width = ScreenWidth / 2;
    private const int FramesToOpen = 40; // the game is still loading then
    private const int FramesToSettle = 120;
    private const float FrameDelta = 1f / 60f;

    private readonly WindowOptions _options = new() { Title = "desktop", Width = Width, Height = ScreenHeight / 2, IsPlaceKept = true };
    private readonly VirtualScreen _screen = VirtualScreen.ForThisProcess();
    private readonly string _folderBefore = UserFolder.Root;
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;
    private readonly Process _windowManager;
    private WindowedHost _host;

    public DesktopWindowTests()
    {
        _windowManager = _screen.StartWindowManager();
        _host = Start();
    }

    public void Dispose()
    {
        _host.Dispose();
        _windowManager.Kill();
        _windowManager.Dispose();
        UserFolder.Root = _folderBefore;
        Environment.SetEnvironmentVariable(WaylandVariable, null);
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("key F11")]
    [InlineData("keydown alt key KP_Enter keyup alt")]
    [InlineData("keydown alt keydown Return keyup alt sleep 1 keyup Return")] // Enter repeats without Alt
    public void Full_screen_comes_and_goes_in_the_middle_of_a_click_and_a_text(string keys)
    {
        var field = UIFactory.InputField(Canvas.Create("screen").Transform, "name");
        var submissions = 0;
        field.Submitted += _ => submissions++;
        Send("mousemove 700 300 mousedown 1", until: () => Mouse.IsDown(MouseButton.Left));
        field.Focus();

        Send(keys, until: () => DeviceInfo.ScreenWidth == ScreenWidth);

        Assert.Equal(ScreenWidth, DeviceInfo.ScreenWidth);
        Assert.Equal(new Vector2(700f, DeviceInfo.ScreenHeight - 300f), Mouse.Position);
        Assert.True(Mouse.IsDown(MouseButton.Left));
        Send("mouseup 1", until: () => Mouse.WasReleased(MouseButton.Left));
        Assert.True(Mouse.WasReleased(MouseButton.Left));

        Send(keys, until: () => DeviceInfo.ScreenWidth == Width);

        Assert.Equal((Width, 0, true), (DeviceInfo.ScreenWidth, submissions, field.IsFocused));
        Assert.DoesNotContain(Enum.GetValues<Key>(), Keyboard.IsDown);
    }

    [Theory]
    [InlineData("")]
    [InlineData("wayland-test")] // where the mouse is grabbed
    public void A_confined_mouse_clicks_in_the_window_wherever_that_moves_and_a_free_one_beside_it(string waylandDisplay)
    {
        const string clickFarRight = "mousemove_relative 2000 0 click 1";
        Environment.SetEnvironmentVariable(WaylandVariable, waylandDisplay);
        _host.Dispose();
        _host = Start();
        var presses = 0;
        _host.AddSystem(FramePhase.Update, () => presses += Mouse.WasPressed(MouseButton.Left) ? 1 : 0);
        Cursor.IsConfined = true;
        Send("mousemove 640 360", until: () => Mouse.IsPresent);
        Send(clickFarRight, until: () => presses == 1);
        Assert.Equal((1, Width - 1f), (presses, Mouse.Position.x));

        Send("search --name ^desktop$ windowmove --sync 20 100", until: () => false);
        Send(clickFarRight, until: () => presses == 2);
        Assert.Equal((2, Width - 1f), (presses, Mouse.Position.x));

        Cursor.IsConfined = false;
        Send(clickFarRight, until: () => presses == 3);
        Assert.Equal(2, presses);
    }

    [Fact]
    public void A_window_returns_as_the_player_left_it_and_always_fits_the_screen()
    {
        Send("search --name ^desktop$ windowsize --sync 800 400", until: () => false);
        Send("key F11", until: () => false);

        Assert.Empty(Directory.EnumerateFiles(_folder)); // a write would halt a battle
        _host.Quit();
        _host.Dispose();
        _host = Start();
        Send("", until: () => DeviceInfo.ScreenWidth == ScreenWidth);
        Assert.Equal(ScreenWidth, DeviceInfo.ScreenWidth);
        Send("key F11", until: () => DeviceInfo.ScreenWidth == 800);
        Assert.Equal((800, 400), (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight));
        _host.Quit();
        _host.Dispose();

        StoredSettings.SetInt("window_width", -1);
        StoredSettings.SetInt("window_height", 5_000); // on a larger monitor
        StoredSettings.Save();
        _host = Start();
        Send("", until: () => DeviceInfo.ScreenWidth == ScreenWidth);
        Assert.Equal(ScreenWidth, DeviceInfo.ScreenWidth);
        Assert.InRange(DeviceInfo.ScreenHeight, 300, ScreenHeight);
    }

    [Fact]
    public void A_start_in_full_screen_shows_black_and_then_the_whole_first_frame()
    {
        using var x11 = new X11Client(_screen.Display);
        x11.PaintDesktopWhite();
        Send("key F11", until: () => DeviceInfo.ScreenWidth == ScreenWidth);
        _host.Quit();
        _host.Dispose();

        _host = new WindowedHost(_options);
        WaitForBlackPixels(ScreenWidth * ScreenHeight);

        new SceneObject("camera").Add(new Camera { Background = Color.White });
        _host.StepOnce(FrameDelta);
        WaitForBlackPixels(0);

        void WaitForBlackPixels(int count) =>
            Assert.True(SpinWait.SpinUntil(() => x11.CountBlackPixels(ScreenWidth, ScreenHeight) == count, SlowMachine.Timeout));
    }

    [Fact]
    public void A_request_that_X11_refuses_is_logged_and_does_not_end_the_game()
    {
        using var log = new LogCapture();
        using var x11 = new X11Client(_screen.Display);

        x11.SendBadRequest();

        Assert.Contains("[Warning] [Engine] X11 has refused a request: opcode 8.0, error 3", log.Lines);
    }

    private WindowedHost Start()
    {
        UserFolder.Root = _folder; // settings that were not saved are lost
        var host = new WindowedHost(_options);
        _screen.Send("search --sync --onlyvisible --name ^desktop$ windowfocus --sync");
        for (var i = 0; i < FramesToOpen; i++)
            host.StepOnce(FrameDelta);

        return host;
    }

    private void Send(string events, Func<bool> until)
    {
        _host.StepOnce(FrameDelta);
        if (events != "")
            _screen.Send(events);

        for (var i = 0; i < FramesToSettle && !until(); i++)
            _host.StepOnce(FrameDelta);
    }
}
