using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Controls;

// SHELL(hud)
public sealed class Joystick : Component
{
    public enum Side
    {
        Right = 0,
        Left = 1,
        Button = 2,
    }
}
