using Vek.Core.Geometry;

namespace Vek.Toolkit.Battle;

/// <summary>What a movement moves, on the battle plane.</summary>
public interface IMovementOwner
{
    Vector2 StartPosition { get; }

    Vector2 Position { get; }

    Vector2 Direction { get; }

    float Speed { get; }

    /// <summary>Server time in milliseconds; 0 when it is not known.</summary>
    long CreationTimestamp { get; }
}

/// <summary>How a view gets from its muzzle to its end.</summary>
public interface IMovement
{
    IMovementOwner Owner { get; }

    /// <summary>One step.</summary>
    /// <param name="velocity">Units a second.</param>
    /// <param name="deltaPosition">A correction on top of the flight.</param>
    MovementResult Calculate(float deltaTime, ref Vector2 velocity, ref Vector2 deltaPosition);

    void OnOwnerDied();
}

public enum MovementResult
{
    Staying = 0,
    Avoiding = 1,
    Homing = 2,
}

/// <summary>Straight on.</summary>
public sealed class BaseMovement(IMovementOwner owner) : IMovement
{
    public IMovementOwner Owner => owner;

    public MovementResult Calculate(float deltaTime, ref Vector2 velocity, ref Vector2 deltaPosition)
    {
        velocity = owner.Direction * (owner.Speed * GameSpeedController.Instance.GameSpeed);
        deltaPosition = Vector2.Zero;
        return MovementResult.Staying;
    }

    public void OnOwnerDied()
    {
    }
}
