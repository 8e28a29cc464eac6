namespace Vek.Engine.Input;

/// <summary>Applies the queued input at the start of a frame.</summary>
internal static class InputFrame
{
    public static void Begin()
    {
        Mouse.BeginFrame();
        Touches.BeginFrame();
        Keyboard.BeginFrame();
        LastInput.BeginFrame();
    }

    public static void Reset()
    {
        Mouse.Reset();
        Touches.Reset();
        Keyboard.Reset();
        LastInput.Reset();
        (Cursor.Shape, Cursor.IsConfined) = (CursorShape.Arrow, false);
    }
}
