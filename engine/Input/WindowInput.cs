using SDL;
using Vek.Core.Geometry;
using Vek.Engine.Device;

namespace Vek.Engine.Input;

/// <summary>Forwards the window's input events to <see cref="Mouse"/>, <see cref="Touches"/> and <see cref="Keyboard"/>.</summary>
internal sealed class WindowInput
{
    private readonly Dictionary<(SDL_TouchID Screen, SDL_FingerID Finger), int> _touchIds = [];

    /// <param name="pixelDensity">Pixels per unit of the window's coordinates.</param>
    public void Handle(in SDL_Event e, float pixelDensity)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                MoveMouse(e.motion.x, e.motion.y, pixelDensity);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                MoveMouse(e.button.x, e.button.y, pixelDensity);
                HandleButton(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Mouse.Turn(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when Enum.IsDefined((Key)e.key.scancode):
                Keyboard.Press((Key)e.key.scancode, LetterOf(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when Enum.IsDefined((Key)e.key.scancode):
                Keyboard.Release((Key)e.key.scancode);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Keyboard.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP
                or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                HandleFinger(e.tfinger);
                break;
        }
    }

    /// <summary>Moves the mouse to a point in the window's coordinates, which count from the upper left corner.</summary>
    public static void MoveMouse(float x, float y, float pixelDensity) => Mouse.MoveTo(FromTopLeft(x * pixelDensity, y * pixelDensity));

    private static Vector2 FromTopLeft(float x, float y) => new(x, DeviceInfo.ScreenHeight - y);

    private static Key? LetterOf(SDL_Keycode code) =>
        code is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z ? Key.A + (int)(code - SDL_Keycode.SDLK_A) : null;

    private static void HandleButton(in SDL_MouseButtonEvent e)
    {
        if (e.Button is not (SDLButton.SDL_BUTTON_LEFT or SDLButton.SDL_BUTTON_RIGHT))
            return;

        var button = e.Button == SDLButton.SDL_BUTTON_LEFT ? MouseButton.Left : MouseButton.Right;
        if (e.down)
            Mouse.Press(button);
        else
            Mouse.Release(button);
    }

    private void HandleFinger(in SDL_TouchFingerEvent e)
    {
        var finger = (e.touchID, e.fingerID);
        var position = FromTopLeft(e.x * DeviceInfo.ScreenWidth, e.y * DeviceInfo.ScreenHeight);
        if (e.type == SDL_EventType.SDL_EVENT_FINGER_DOWN)
        {
            if (_touchIds.TryAdd(finger, FreeTouchId()))
                Touches.Press(_touchIds[finger], position);

            return;
        }

        if (!_touchIds.TryGetValue(finger, out var id))
            return;

        Touches.Move(id, position);
        if (e.type == SDL_EventType.SDL_EVENT_FINGER_MOTION)
            return;

        _touchIds.Remove(finger);
        if (e.type == SDL_EventType.SDL_EVENT_FINGER_UP)
            Touches.Release(id);
        else
            Touches.Cancel(id);
    }

    private int FreeTouchId()
    {
        var id = Touches.MouseId + 1;
        while (_touchIds.ContainsValue(id))
            id++;

        return id;
    }
}
