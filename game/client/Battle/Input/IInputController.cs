namespace Grimtread.Client.Battle.Input;

/// <summary>The current move and aim input of a character. A null state means released.</summary>
public interface IInputController
{
    InputState? MoveState { get; }

    InputState? AimState { get; }
}
