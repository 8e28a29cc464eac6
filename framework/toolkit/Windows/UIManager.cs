using System.Reflection;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Engine.Device;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Vek.Toolkit.Windows;

/// <summary>
/// Opens and closes the client's windows, which are created once per class and cached. Full windows and popups form a stack: closing the
/// top one shows the previous one again with its arguments. Widgets are independent of the stack.
/// </summary>
public sealed class UIManager : BaseManager<UIManager>
{
    private const int InFrontOfAll = 999;

    private readonly WindowStack _windowStack = new();
    private readonly Dictionary<Type, Window> _windows = [];
    private readonly OrderedDictionary<Type, Action> _pendingWindowsShow = [];

    private Window? _curActiveWindow;

    /// <summary>The scaler of the windows' canvas, or null before the first window is created.</summary>
    public CanvasScaler? Scaler { get; private set; }

    /// <summary>False while the active full window doesn't allow closing.</summary>
    public bool CanBeClosed => _curActiveWindow == null || _curActiveWindow.IsCloseAvailable;

    public int StackCount => _windowStack.Count;

    /// <summary>The UI canvas, named "UICanvas" or "canvas_ui". Falls back to the first canvas.</summary>
    public Canvas? Canvas
    {
        get
        {
            var canvases = EngineScenes.Find<Canvas>();
            var canvas = canvases.Find(IsUICanvas);
            if (canvas == null && canvases.Count > 0)
                Log.Error("No valid canvas");

            return canvas ?? canvases.FirstOrDefault();
        }
    }

    /// <summary>The parent transform of new windows.</summary>
    public Transform? WindowTransform
    {
        get
        {
            if (UIWindowsContainer.CurrentContainer != null)
                return UIWindowsContainer.CurrentContainer;

            var scalers = EngineScenes.Find<CanvasScaler>();
            if (scalers.Find(IsUICanvas) is { } scaler)
                return (Scaler = scaler).Transform;

            Log.Error(scalers.Count > 0 ? "No valid canvas" : "Can not instantiate a window object, no any parent for it");
            return scalers.FirstOrDefault()?.Transform;
        }
    }

    /// <summary>Opens the window of type T, or reopens it if it is already open.</summary>
    public void Show<T>(IWindowArgs? args = null) where T : Window
    {
        if (GetOrCreate<T>() is not { } window)
        {
            Log.Error($"prefab for UI with type {typeof(T).Name} not found");
            return;
        }

        _pendingWindowsShow.Remove(typeof(T));
        Log.Info($"UIManager.Show: opening window {typeof(T).Name}");
        switch (window.ItemType)
        {
            case Window.WindowItemType.Window:
                ShowFullWindow(window, args);
                break;
            case Window.WindowItemType.Popup:
                ShowPopup(window, args);
                break;
            case Window.WindowItemType.Widget:
                window.ShowWindow(args, fromStack: false);
                break;
            default:
                throw new InvalidOperationException($"{typeof(T).Name} is neither a window nor a popup nor a widget: {window.ItemType}");
        }
    }

    /// <summary>Creates the window of type T hidden, so that it opens quickly the first time.</summary>
    public void Preload<T>(IWindowArgs? args = null) where T : Window
    {
        if (!IsWindowSpawned<T>())
            GetOrCreate<T>()?.DirectlyHide();
    }

    public T? GetWindow<T>() where T : Window
    {
        if (Find(typeof(T)) is T window)
            return window;

        Log.Error($"GetWindow Error window not spawned: {typeof(T).FullName}");
        return null;
    }

    public bool IsWindowSpawned<T>() where T : Window => Find(typeof(T)) != null;

    public bool IsWindowOpened<T>() where T : Window => Find(typeof(T)) is { } window && window.IsShowing();

    /// <summary>Closes the top window of the stack and returns to the previous one.</summary>
    public void Hide()
    {
        if (_windowStack.Count == 0)
            return;

        var closed = _windowStack.Pop().Window;
        closed.HideWindow();
        if (_curActiveWindow == closed)
            _curActiveWindow = null;

        Log.Info($"UIManager.Hide: closing {closed.GetType().Name}");
        if (_windowStack.Peek() is { } top)
            ReturnTo(top);

        new WindowEvent(WindowEvent.ActionType.Hided, closed).Launch();
    }

    /// <summary>Closes the window of type T at any position in the stack, without showing the previous one.</summary>
    public void DirectlyHide<T>() where T : Window
    {
        if (Find(typeof(T)) is { } window)
            Close(window);
    }

    /// <inheritdoc cref="DirectlyHide{T}"/>
    public void DirectlyHide(Window window) => Close(_windows[window.GetType()]);

    /// <summary>Closes all full windows and popups without raising events. Widgets stay open.</summary>
    public void HideAllWindow()
    {
        foreach (var window in _windows.Values.ToArray())
        {
            if (window.ItemType != Window.WindowItemType.Widget && window.IsShowing())
                window.HideWindow();
        }

        ResetData();
    }

    /// <summary>Destroys the window of type T. Its stack entries are not removed.</summary>
    public void DestroyWindow<T>() where T : Window
    {
        if (_windows.Remove(typeof(T), out var window))
            window.Object.Destroy();
    }

    public void DestroyAllWindows()
    {
        var windows = _windows.Values.ToArray();
        _windows.Clear();
        foreach (var window in windows)
            window.Object.Destroy();

        ResetData();
    }

    /// <summary>Clears the window stack without hiding any window.</summary>
    public void ResetData()
    {
        _windowStack.Clear();
        _curActiveWindow = null;
    }

    /// <summary>Replaces the arguments with which the top window is shown again when the player returns to it.</summary>
    public void ChangeArgs(IWindowArgs? args)
    {
        if (_windowStack.Count > 0)
            _windowStack.Push(_windowStack.Pop() with { Args = args });
    }

    /// <summary>Queues a window for the next <see cref="ShowPendingWindows"/>. The last call for a type wins.</summary>
    public void AddWindowPendingShow<T>(IWindowArgs? args = null) where T : Window
    {
        if (_windowStack.Peek()?.Window is T)
            return;

        Log.Info($"UIManager.AddWindowPendingShow: pending window {typeof(T).Name}");
        _pendingWindowsShow[typeof(T)] = () => Show<T>(args);
    }

    /// <summary>Opens the pending windows in the order in which they were queued.</summary>
    public void ShowPendingWindows()
    {
        foreach (var type in _pendingWindowsShow.Keys.ToArray())
        {
            if (_pendingWindowsShow.TryGetValue(type, out var show))
                show();
        }

        _pendingWindowsShow.Clear();
    }

    /// <summary>Checks whether the window's lowest entry is the top of the stack. Also true if the stack is empty.</summary>
    public bool LastInStack(Window window) => _windowStack.IndexOf(window) + 1 == _windowStack.Count;

    /// <summary>Returns the screen's aspect ratio divided by the reference aspect ratio, clamped to 0..1.</summary>
    public float GetRelativeScalerScaleRatio()
    {
        var scaler = Scaler.Exists() ? Scaler : EngineScenes.Find<CanvasScaler>().Find(IsUICanvas);
        if (scaler == null)
            return 1;

        var reference = scaler.ReferenceResolution;
        return Math.Clamp((float)DeviceInfo.ScreenWidth / DeviceInfo.ScreenHeight / (reference.x / reference.y), 0, 1);
    }

    private static bool IsUICanvas(Component component) => component.Object.Name is "UICanvas" or "canvas_ui";

    // A window that was destroyed with its scene counts as not created.
    private Window? Find(Type type) => _windows.TryGetValue(type, out var window) && window.Exists() ? window : null;

    private Window? GetOrCreate<T>() where T : Window
    {
        if (Find(typeof(T)) is { } known)
            return known;

        if (typeof(T).GetCustomAttribute<WindowAttribute>() is not { } attribute)
        {
            Log.Error($"Window {typeof(T).FullName} has no WindowAttribute");
            return null;
        }

        if (UIAssetRegistry.GetWindow<T>(WindowTransform) is not { } window)
            return null;

        window.ItemType = attribute.ItemType;
        _windows[typeof(T)] = window;
        return window;
    }

    private void ShowFullWindow(Window window, IWindowArgs? args)
    {
        var lastTop = _windowStack.Peek();
        _windowStack.Push(new WindowStackItem(window, args));
        _curActiveWindow?.HideWindow();
        lastTop?.Window.HideWindow();
        _curActiveWindow = window;
        window.ShowWindow(args, fromStack: false);
        new WindowEvent(WindowEvent.ActionType.Showed, window).Launch();
    }

    private void ShowPopup(Window popup, IWindowArgs? args)
    {
        _windowStack.Push(new WindowStackItem(popup, args));
        popup.Transform.SiblingIndex = InFrontOfAll;
        popup.ShowWindow(args, fromStack: false);
        new WindowEvent(WindowEvent.ActionType.Showed, popup).Launch();
    }

    private void ReturnTo(WindowStackItem top)
    {
        top.Window.ShowWindow(top.Args, fromStack: true);
        if (top.Window.ItemType != Window.WindowItemType.Popup)
        {
            _curActiveWindow = top.Window;
        }
        else if (_curActiveWindow == null && _windowStack.GetLastWindowOfType(Window.WindowItemType.Window) is { } below)
        {
            _curActiveWindow = below.Window;
            below.Window.ShowWindow(below.Args, fromStack: true);
        }
    }

    private void Close(Window window)
    {
        _windowStack.Remove(window);
        window.HideWindow();
        new WindowEvent(WindowEvent.ActionType.Hided, window).Launch();
    }
}
