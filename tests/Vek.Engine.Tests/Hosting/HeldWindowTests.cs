using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Testing;

namespace Vek.Engine.Tests.Hosting;

/// <summary>Lets the window library act as on Windows while the player holds the title bar: the call that collects events lasts.</summary>
public sealed unsafe class HeldWindowTests : IDisposable
{
    private const float FrameDelta = 1f / 60f;

    private static Action? _whileHeld;

    private readonly WindowedHost _host;

    public HeldWindowTests()
    {
        VirtualScreen.ForThisProcess();
        _host = new WindowedHost(new WindowOptions { Title = "held" });
        _host.StepOnce(FrameDelta);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_game_goes_on_and_notices_released_keys_while_the_player_holds_the_title_bar()
    {
        Keyboard.Press(Key.W, null);
        _host.StepOnce(FrameDelta);
        var isDriving = new List<bool>();
        _host.AddSystem(FramePhase.Update, () => isDriving.Add(Keyboard.IsDown(Key.W)));

        Hold(() =>
        {
            RequestFrame();
            var release = new SDL_Event { key = { type = SDL_EventType.SDL_EVENT_KEY_UP, scancode = SDL_Scancode.SDL_SCANCODE_W } };
            SDL3.SDL_PushEvent(&release);
            RequestFrame();
        });
        _host.StepOnce(FrameDelta);

        Assert.Equal([true, false, false], isDriving);
    }

    [Fact]
    public void A_failure_while_the_player_holds_the_title_bar_reaches_the_main_loop()
    {
        using var pump = new EventPump();
        var frames = 0;
        Hold(() =>
        {
            RequestFrame();
            RequestFrame();
        });

        var failure = Assert.Throws<InvalidOperationException>(
            () => pump.Collect(() => throw new InvalidOperationException($"frame {++frames}")));
        Assert.Equal("frame 1", failure.Message);
    }

    [Fact]
    public void A_player_who_signs_out_keeps_what_closing_the_window_keeps()
    {
        var frames = 0;
        var framesUntilClosed = 0;
        Hold(() =>
        {
            _host.CloseAtOnce();
            framesUntilClosed = _host.IsQuitting ? frames : 0; // afterwards Windows ends the program
        });

        _host.Run(isSaving: () => ++frames < 4);

        Assert.Equal(4, framesUntilClosed);
    }

    /// <summary>Runs the action inside the next call that collects events.</summary>
    private static void Hold(Action action)
    {
        _whileHeld = action;
        var request = new Thread(() => SDL3.SDL_RunOnMainThread(&RunWhileHeld, 0, false)); // on the main thread it would run at once
        request.Start();
        request.Join();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void RunWhileHeld(nint context) => _whileHeld!();

    private static void RequestFrame()
    {
        var request = new SDL_Event { window = { type = SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1 = 1 } };
        SDL3.SDL_PushEvent(&request);
    }
}
