using Raylib_cs;
using Vek.Core.Geometry;
using Vek.Engine.Device;

namespace Vek.Engine.Input;

/// <summary>Hands what happened to the window since the last frame to the mouse, the touches and the keys.</summary>
internal static class WindowInput
{
    private static readonly Key[] Keys = Enum.GetValues<Key>();

    public static void Read()
    {
        ReadMouse();
        ReadKeys();
    }

    private static void ReadMouse()
    {
        var pointer = Raylib.GetMousePosition();
        var position = new Vector2(pointer.X, DeviceInfo.ScreenHeight - pointer.Y); // the window counts from the top
        if (Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown(MouseButton.Left))
            Mouse.MoveTo(position);

        Mouse.Turn(Raylib.GetMouseWheelMove());
        Mouse.HoldRight(Raylib.IsMouseButtonDown(MouseButton.Right));
        if (Raylib.IsMouseButtonPressed(MouseButton.Left))
            Touches.Press(Touches.MouseId, position);

        if (Raylib.IsMouseButtonDown(MouseButton.Left))
            Touches.Move(Touches.MouseId, position);

        if (Raylib.IsMouseButtonReleased(MouseButton.Left))
            Touches.Release(Touches.MouseId);
    }

    private static void ReadKeys()
    {
        foreach (var key in Keys)
        {
            var code = (KeyboardKey)key;
            if (Raylib.IsKeyPressed(code) || Raylib.IsKeyPressedRepeat(code))
                Keyboard.Press(key);

            if (Raylib.IsKeyReleased(code))
                Keyboard.Release(key);
        }

        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            Keyboard.Type(char.ConvertFromUtf32(letter));
    }
}
