using Vek.Core.Geometry;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Turns a raw move input into what the driving model needs on each physics step.</summary>
public interface IMoveInputResolver
{
    /// <summary>False while the vehicle reverses.</summary>
    bool IsForwardMoving { get; }

    /// <summary>The direction to face when stopped.</summary>
    Vector2 LastMoveInput { get; set; }

    Vector2 MoveInput { get; set; }

    /// <summary>Whether the hero's resolver ignores the joystick.</summary>
    bool IsForceStop { get; set; }

    bool IsStopped { get; }

    /// <summary>True while the input is being bent along an obstacle.</summary>
    bool IsAtObstacle { get; }

    /// <summary>Returns the direction to steer toward.</summary>
    Vector2 GetMoveDir(Vector2 forwardDir);

    /// <summary>Chooses forward or reverse for the current input at once.</summary>
    void RefreshMoveDirection();

    void UpdateInput(float deltaTime);

    void OnContactBegin(Contact contact);

    void OnContactStay(Contact contact);

    void OnContactEnd(Contact contact);

    void OnUpdate();
}
