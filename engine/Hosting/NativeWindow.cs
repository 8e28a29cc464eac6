using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SDL;
using SkiaSharp;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.UI.Controls;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>The operating system's window with its OpenGL context and event queue.</summary>
internal sealed unsafe class NativeWindow : IDisposable
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly EventPump _pump;
    private readonly WindowInput _input = new();
    private readonly FullScreenKeys _fullScreenKeys = new();
    private readonly StickyKeysShortcut _stickyKeys = new();
    private readonly MouseConfinement _confinement;
    private readonly DisplayPace _pace;
    private readonly WindowPlace? _place;
    private readonly Dictionary<CursorShape, nint> _cursors = [];
    private CursorShape _cursorShape;
    private bool _hasPresented;
    private bool _isSwitchRequested; // to full screen or back, when the player has let go of the window
    private (Vector2 Foot, float Height) _caret;

    /// <exception cref="InvalidOperationException">There is no display, or it has no OpenGL 3.3.</exception>
    public NativeWindow(WindowOptions options)
    {
        SDL_SetAppMetadata(options.Title, null, options.Title); // or the taskbar and the volume control show "dotnet"
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // or the screen never locks while the game is open, even minimised
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        X11ButtonFilter.Install();
        if (OperatingSystem.IsLinux() && !HasVariable("DISPLAY") && !HasVariable("WAYLAND_DISPLAY"))
            throw new InvalidOperationException("cannot open a window: there is no display (DISPLAY is not set)");

        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw OpenFailure(SDL_GetError());

        X11Errors.Survive();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0); // or a Wayland desktop sees through what was blended
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (options.IsResizable)
            flags |= SDL_WindowFlags.SDL_WINDOW_RESIZABLE;

        if (options.IsPlaceKept)
            flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;

        _window = SDL_CreateWindow(options.Title, options.Width, options.Height, flags);
        _context = _window == null ? null : SDL_GL_CreateContext(_window);
        if (_context == null || SDL_GL_GetProcAddress("glVertexAttribDivisor") == 0) // Windows without a driver gives OpenGL 1.1 instead
            throw OpenFailure("the graphics driver is missing or too old", new InvalidOperationException($"SDL: {SDL_GetError()}"));

        if (options.Icon != null && !OperatingSystem.IsWindows()) // which shows the program's own, in the size that it needs
            SetIcon(options.Icon);

        _pump = new EventPump();
        _confinement = new MouseConfinement(_window);
        _pace = new DisplayPace(_window);
        if (options.IsPlaceKept)
        {
            _place = new WindowPlace(_window);
            X11Window.MakeBackgroundBlack(_window);
            _place.Open();
        }

        SDL_GL_SetSwapInterval(0); // the frame limiter sets the pace, until the window fills the screen
        ReadSize();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Rlgl.LoadExtensions((delegate* unmanaged[Cdecl]<byte*, nint>)&GetProcAddress);
        Rlgl.GlInit(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
    }

    public bool IsCloseRequested { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public bool IsMinimised { get; private set; }

    /// <summary>Whether the system has put the program to sleep, as a phone does in the background. A desktop never does.</summary>
    public bool IsAsleep { get; private set; }

    /// <summary>Collects and handles every event that has arrived since the last call.</summary>
    /// <param name="runFrame">Runs a frame that begins with <see cref="HandleEvents"/>, while <see cref="EventPump"/> is held up.</param>
    public void PumpEvents(Action runFrame)
    {
        FollowTextFocus();
        _pump.Collect(runFrame);
        HandleEvents();
        if (_isSwitchRequested)
            ToggleFullScreen();
    }

    /// <summary>Handles the events that have been collected, for a frame inside <see cref="PumpEvents"/>.</summary>
    public void HandleEvents()
    {
        var pixelDensity = SDL_GetWindowPixelDensity(_window);
        while (EventPump.TryTake(out var e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    IsCloseRequested = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    HasFocus = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    HasFocus = false;
                    Mouse.Cancel(); // the release would go to another window
                    break;
                case SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                    IsAsleep = e.Type == SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_MOVED:
                    ReadSize();
                    FindMouse();
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when _fullScreenKeys.Take(e.key, out var isPressed):
                    _isSwitchRequested ^= isPressed;
                    break;
                default:
                    _input.Handle(e, pixelDensity);
                    break;
            }
        }

        IsMinimised = HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);
        _stickyKeys.Apply(isDisabled: HasFocus && !IsMinimised);
        _confinement.Apply(Cursor.IsConfined && HasFocus);
        _place?.Follow(_hasPresented);
    }

    /// <summary>Calls the host when the user signs out of Windows, see <see cref="SignOut.Handle"/>.</summary>
    public void HandleSignOut(Action close) => SignOut.Handle(_window, close);

    /// <summary>Requests the window to close, and runs a frame inside the pump, see <see cref="EventPump.TryRunFrame"/>.</summary>
    public bool TryRunClosingFrame()
    {
        IsCloseRequested = true;
        return _pump.TryRunFrame();
    }

    /// <summary>
    /// Returns the frame rate for the frame limiter. A full screen also waits for the display, since only in a window the desktop prevents
    /// tearing. Without the focus it doesn't: a covered window may have to wait for a second, and the server would drop the player.
    /// </summary>
    /// <param name="frameCap">The maximum frame rate; 0 for no limit.</param>
    public int ChoosePace(int frameCap) => _pace.Choose(HasFocus && HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN), frameCap);

    /// <summary>Keeps the window's place for the next start, if the options ask for it.</summary>
    public void KeepPlace() => _place?.Close();

    /// <summary>Sets the viewport to the whole window and clears it.</summary>
    public void BeginFrame()
    {
        if (!_hasPresented)
        {
            Clear();
            Present(); // the first frame still has the size with which the window was created
            X11Window.RemoveBackground(_window); // or the window would flash whenever its size changes
        }

        Clear();
    }

    public void Present()
    {
        if (Cursor.Shape != _cursorShape)
            ApplyCursor(_cursorShape = Cursor.Shape);

        _confinement.DrawCursor();
        SDL_GL_SwapWindow(_window);
        _hasPresented = true;
    }

    /// <summary>Returns the rendered, not yet presented frame as a PNG file's content.</summary>
    public static byte[] EncodeScreenshot()
    {
        var info = new SKImageInfo(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight, SKColorType.Rgba8888, SKAlphaType.Opaque);
        var pixels = Rlgl.ReadScreenPixels(info.Width, info.Height);
        using var image = SKImage.FromPixelCopy(info, (nint)pixels);
        Raylib.MemFree(pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    public void Dispose()
    {
        foreach (var cursor in _cursors.Values)
            SDL_DestroyCursor((SDL_Cursor*)cursor);

        _stickyKeys.Apply(isDisabled: false);
        _pump.Dispose();
        Rlgl.GlClose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO); // all subsystems would include sound, which may hang
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint GetProcAddress(byte* name) => SDL_GL_GetProcAddress(name);

    private static void Clear()
    {
        Rlgl.Viewport(0, 0, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
    }

    private static bool HasVariable(string name) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));

    /// <param name="detail">For the log; the player sees only the reason.</param>
    private static InvalidOperationException OpenFailure(string? reason, Exception? detail = null)
    {
        var exception = new InvalidOperationException($"cannot open a window with OpenGL 3.3: {reason}", detail);
        SDL_Quit();
        return exception;
    }

    /// <summary>
    /// An input method takes the driving keys for itself, so it is on only while a text is being typed. It shows its suggestions at the
    /// caret.
    /// </summary>
    private void FollowTextFocus()
    {
        if (InputField.Focused is not { } field)
        {
            if (SDL_TextInputActive(_window))
                SDL_StopTextInput(_window);

            return;
        }

        if (!SDL_TextInputActive(_window))
            SDL_StartTextInput(_window);

        var (foot, height) = field.CaretOnScreen;
        if (_caret == (foot, height))
            return;

        _caret = (foot, height);
        var pixelDensity = SDL_GetWindowPixelDensity(_window);
        var area = new SDL_Rect
        {
            x = (int)(foot.x / pixelDensity),
            y = (int)((DeviceInfo.ScreenHeight - foot.y - height) / pixelDensity),
            w = 1,
            h = (int)(height / pixelDensity),
        };
        SDL_SetTextInputArea(_window, &area, 0);
    }

    private void SetIcon(Stream file)
    {
        using var image = SKBitmap.Decode(file, new SKImageInfo(256, 256, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var surface = SDL_CreateSurfaceFrom(
            image.Width, image.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, image.GetPixels(), image.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    private bool HasFlag(SDL_WindowFlags flag) => (SDL_GetWindowFlags(_window) & flag) != 0;

    private void ToggleFullScreen()
    {
        _isSwitchRequested = false;
        _place?.ExpectChange();
        SDL_SyncWindow(_window); // after a quick second press, the first switch may still be under way
        SDL_SetWindowFullscreen(_window, !HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));
    }

    /// <summary>Reads where the mouse is after the window has moved beneath it, which no event reports.</summary>
    private void FindMouse()
    {
        if (SDL_GetMouseFocus() != _window)
            return;

        float x, y;
        int left, top;
        SDL_GetGlobalMouseState(&x, &y);
        SDL_GetWindowPosition(_window, &left, &top);
        WindowInput.MoveMouse(x - left, y - top, SDL_GetWindowPixelDensity(_window));
    }

    private void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (Math.Max(width, 1), Math.Max(height, 1));
    }

    private void ApplyCursor(CursorShape shape)
    {
        if (!_cursors.TryGetValue(shape, out var cursor))
        {
            _cursors[shape] = cursor = (nint)SDL_CreateSystemCursor(shape switch
            {
                CursorShape.Crosshair => SDL_SystemCursor.SDL_SYSTEM_CURSOR_CROSSHAIR,
                CursorShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                CursorShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
                _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
            });
        }

        SDL_SetCursor((SDL_Cursor*)cursor);
    }
}
