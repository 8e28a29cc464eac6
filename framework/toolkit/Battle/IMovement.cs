using Vek.Core.Geometry;

namespace Vek.Toolkit.Battle;

/// <summary>The object that an <see cref="IMovement"/> moves on the battle plane.</summary>
public interface IMovementOwner
{
    Vector2 StartPosition { get; }

    Vector2 Position { get; }

    Vector2 Direction { get; }

    float Speed { get; }

    /// <summary>Creation time as a server timestamp in milliseconds, or 0 if unknown.</summary>
    long CreationTimestamp { get; }
}

/// <summary>Computes the trajectory of a shot view.</summary>
public interface IMovement
{
    IMovementOwner Owner { get; }

    /// <summary>Computes one movement step.</summary>
    /// <param name="velocity">The velocity in units per second.</param>
    /// <param name="deltaPosition">A position correction that is added to the movement.</param>
    MovementResult Calculate(float deltaTime, ref Vector2 velocity, ref Vector2 deltaPosition);

    void OnOwnerDied();
}

public enum MovementResult
{
    Staying = 0,
    Avoiding = 1,
    Homing = 2,
}

/// <summary>Straight-line movement at the owner's speed.</summary>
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
