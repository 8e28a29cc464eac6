using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.UI;
using Vek.Testing;

namespace Vek.Engine.Tests.Input;

/// <summary>
/// Sends real X events to a real window. No frame runs while they are sent, so press and release fall between two frames.
/// </summary>
public sealed class WindowInputTests : IDisposable
{
    private const string PointAtMiddle = "mousemove 640 360";

    private readonly VirtualScreen _screen = VirtualScreen.ForThisProcess();
    private readonly WindowedHost _host = new(new WindowOptions { Title = "input" });
    private readonly Canvas _canvas = Canvas.Create("screen");

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 200)] // a window manager checks each click before the window gets it, and X11 merges those that come meanwhile
    public void Each_click_counts_once_however_short_it_is(bool hasWindowManager, int delay)
    {
        using var windowManager = hasWindowManager ? _screen.StartWindowManager() : null;
        var button = UIFactory.MainButton(_canvas.Transform, "PLAY");
        button.Rect.Place(Alignment.Center, 0f, 0f, 400f, 200f);
        var (clicks, rightPresses, rightReleases) = (0, 0, 0);
        button.Clicked += () => clicks++;
        _host.AddSystem(FramePhase.Update, () =>
        {
            rightPresses += Mouse.WasPressed(MouseButton.Right) ? 1 : 0;
            rightReleases += Mouse.WasReleased(MouseButton.Right) ? 1 : 0;
        });

        Send(
            $"{PointAtMiddle} click --repeat 10 --delay {delay} 1 click --repeat 3 --delay {delay} 3",
            until: () => clicks >= 10 && rightReleases >= 3);

        Assert.Equal((10, 3, 3), (clicks, rightPresses, rightReleases));
        windowManager?.Kill();
    }

    [Fact]
    public void A_button_held_while_the_window_loses_the_focus_is_released_without_a_click()
    {
        var button = UIFactory.MainButton(_canvas.Transform, "PLAY");
        button.Rect.Place(Alignment.Center, 0f, 0f, 400f, 200f);
        var clicks = 0;
        button.Clicked += () => clicks++;
        Send($"search --name ^input$ windowfocus {PointAtMiddle} mousedown 1", until: () => Mouse.IsDown(MouseButton.Left));

        Send("search --maxdepth 0 --class .* windowfocus", until: () => !Mouse.IsDown(MouseButton.Left));

        Assert.False(Mouse.IsDown(MouseButton.Left));
        Send("mouseup 1 click 1", until: () => clicks > 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Typed_text_reaches_the_focused_field()
    {
        var field = UIFactory.InputField(_canvas.Transform, "name");
        field.Rect.Place(Alignment.Center, 0f, 0f, 600f, 100f);
        Send($"{PointAtMiddle} click 1", until: () => field.IsFocused);

        Send("type --delay 0 \"Tank Ace 77!\"", until: () => field.Value.Length >= 12);
        Send("key --delay 0 BackSpace BackSpace", until: () => field.Value.Length <= 10);

        Assert.Equal("Tank Ace 7", field.Value);
    }

    private void Send(string events, Func<bool> until)
    {
        const float frame = 1f / 60f;
        _host.StepOnce(frame);
        _screen.Send(events);
        for (var i = 0; i < 600 && !until(); i++)
            _host.StepOnce(frame);
    }
}
