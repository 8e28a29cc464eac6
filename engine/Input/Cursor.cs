namespace Vek.Engine.Input;

public enum CursorShape
{
    Arrow,
    Crosshair,
    Hand,
    Text,
}

/// <summary>The mouse cursor's appearance over the window.</summary>
public static class Cursor
{
    public static CursorShape Shape { get; set; }
}
