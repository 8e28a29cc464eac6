using Grimtread.Client.Battle.Input;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>Input for a character that has no joysticks.</summary>
public sealed class BotInputContoller : IInputController
{
    public InputState MoveState { get; } = new();

    public InputState AimState { get; } = new();

    public bool Shoot { get; set; }
}
