using Vek.Core.Geometry;

namespace Vek.Engine.Input;

public enum MouseButton
{
    Left,
    Right,
}

/// <summary>The mouse in this frame. Its left button is also the touch <see cref="Touches.MouseId"/>.</summary>
public static class Mouse
{
    private static readonly ButtonStates<MouseButton> Buttons = new();

    private static float _queuedWheel;

    /// <summary>Whether a mouse has moved over the window. Without one, only touches reach the UI.</summary>
    public static bool IsPresent { get; private set; }

    /// <summary>The pointer's position in pixels from the lower left corner.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>Wheel notches turned in this frame; up is positive.</summary>
    public static float Wheel { get; private set; }

    public static bool IsDown(MouseButton button) => Buttons.IsDown(button);

    /// <summary>Whether the button went down in this frame. Even the shortest click is down for one frame.</summary>
    public static bool WasPressed(MouseButton button) => Buttons.WasPressed(button);

    public static bool WasReleased(MouseButton button) => Buttons.WasReleased(button);

    /// <summary>Injects a pointer movement.</summary>
    public static void MoveTo(Vector2 position)
    {
        (IsPresent, Position) = (true, position);
        Touches.Move(Touches.MouseId, position);
    }

    /// <summary>Injects a button press at the pointer's position; it appears in the next frame.</summary>
    public static void Press(MouseButton button)
    {
        Buttons.Enqueue(button, isDown: true);
        if (button == MouseButton.Left)
            Touches.Press(Touches.MouseId, Position);
    }

    public static void Release(MouseButton button)
    {
        Buttons.Enqueue(button, isDown: false);
        if (button == MouseButton.Left)
            Touches.Release(Touches.MouseId);
    }

    /// <summary>Injects the release of both buttons, without a click.</summary>
    public static void Cancel()
    {
        Buttons.Enqueue(MouseButton.Left, isDown: false);
        Buttons.Enqueue(MouseButton.Right, isDown: false);
        Touches.Cancel(Touches.MouseId);
    }

    public static void Turn(float notches) => _queuedWheel += notches;

    internal static void BeginFrame()
    {
        Buttons.BeginFrame();
        (Wheel, _queuedWheel) = (_queuedWheel, 0f);
    }

    internal static void Reset()
    {
        Buttons.Reset();
        (IsPresent, Position, Wheel, _queuedWheel) = (false, Vector2.Zero, 0f, 0f);
    }
}
