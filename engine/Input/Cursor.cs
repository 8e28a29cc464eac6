namespace Vek.Engine.Input;

public enum CursorShape
{
    Arrow,
    Crosshair,
    Hand,
    Text,
}

/// <summary>The look of the mouse pointer over the window.</summary>
public static class Cursor
{
    public static CursorShape Shape { get; set; }
}
