using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Engine.Input;

namespace Grimtread.Client.Battle.Input;

/// <summary>The keyboard's move input.</summary>
public sealed class StandaloneInput(InputController controller) : ILifecycleListener
{
    private readonly InputState _state = new() { AbsoluteAmplitude = 1, RelativeAmplitude = 1 };
    private bool _isReleased;

    public enum InputType
    {
        Keyboard = 0,
        Mouse = 1,
    }

    /// <summary>Returns the screen direction of WASD or the arrow keys, or zero. Of opposite keys, left and down win.</summary>
    public static Vector2 ReadKeys() =>
        new Vector2(ReadAxis(Key.A, Key.Left, Key.D, Key.Right), ReadAxis(Key.S, Key.Down, Key.W, Key.Up)).Normalized;

    /// <summary>Feeds the keys straight to the controller. The game drives through the move stick instead, which validates input.</summary>
    public void OnUpdate(int delta)
    {
        var direction = ReadKeys();
        if (direction.IsZero && _isReleased)
            return;

        _isReleased = direction.IsZero;
        _state.Direction = direction;
        controller.OnStandaloneInputEvent(InputType.Keyboard, _isReleased ? null : _state);
    }

    private static float ReadAxis(Key negative, Key negativeArrow, Key positive, Key positiveArrow)
    {
        if (Keyboard.IsDown(negative) || Keyboard.IsDown(negativeArrow))
            return -1;
        return Keyboard.IsDown(positive) || Keyboard.IsDown(positiveArrow) ? 1 : 0;
    }
}
