using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>The move input of bots, tracked mines and remote vehicles, which always drive forward.</summary>
public sealed class BotMoveInputResolver : BaseMoveInputResolver
{
    private const float MinAmplitude = 0.01f;

    public BotMoveInputResolver(StandardCharacterBehaviour view) : base(view) => IsStopped = true;

    /// <summary>The input that the bot logic, or the prediction of a remote vehicle, writes.</summary>
    public override Input InputController { get; } = new();

    public override void UpdateInput(float deltaTime)
    {
        base.UpdateInput(deltaTime);
        var state = InputController.MoveState;
        MoveInput = LastMoveInput = AvoidObstacles(state.Direction * state.AbsoluteAmplitude);
        IsStopped = state.AbsoluteAmplitude < MinAmplitude;
    }

    public sealed class Input : IInputController
    {
        public InputState MoveState { get; } = new();

        public InputState AimState { get; } = new();
    }
}
