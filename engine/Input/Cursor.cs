namespace Vek.Engine.Input;

public enum CursorShape
{
    Arrow,
    Crosshair,
    Hand,
    Text,
}

/// <summary>The mouse cursor over the window.</summary>
public static class Cursor
{
    public static CursorShape Shape { get; set; }

    /// <summary>Whether the mouse stays inside the window while the window has the focus.</summary>
    public static bool IsConfined { get; set; }
}
