namespace Vek.Toolkit.Windows;

/// <summary>An open window or popup and its arguments.</summary>
public sealed record WindowStackItem(Window Window, IWindowArgs? Args);

/// <summary>The open windows and popups, in the order in which they were opened. A window may appear several times.</summary>
public sealed class WindowStack
{
    private readonly List<WindowStackItem> _openedWindows = [];

    public int Count => _openedWindows.Count;

    public void Push(WindowStackItem item) => _openedWindows.Add(item);

    public WindowStackItem Pop()
    {
        var top = _openedWindows[^1];
        _openedWindows.RemoveAt(Count - 1);
        return top;
    }

    public WindowStackItem? Peek() => Count == 0 ? null : _openedWindows[^1];

    /// <summary>Removes the window's lowest entry.</summary>
    public void Remove(Window window)
    {
        var index = IndexOf(window);
        if (index >= 0)
            _openedWindows.RemoveAt(index);
    }

    public void Clear() => _openedWindows.Clear();

    /// <summary>Returns the topmost entry of this type, or null.</summary>
    public WindowStackItem? GetLastWindowOfType(Window.WindowItemType type) =>
        _openedWindows.FindLast(item => item.Window.ItemType == type);

    /// <summary>Returns the index of the window's lowest entry, or -1.</summary>
    public int IndexOf(Window window) => _openedWindows.FindIndex(item => item.Window == window);
}
