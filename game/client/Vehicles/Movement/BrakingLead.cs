using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>
/// Keeps the steering target of a remote vehicle from jumping back when its driver releases the move input. The simulation then drops its
/// extrapolation at once, although the vehicle rolls on, so the view would stop dead and start again.
/// </summary>
internal sealed class BrakingLead
{
    // A released input arrives quantized, not as an exact zero.
    private const float MinInputSquared = 0.01f;

    private Vector2 _lead;
    private float _speed;

    /// <summary>The time in seconds since the vehicle should have braked to a stop; 0 while it drives or brakes.</summary>
    public float RestSeconds { get; private set; }

    public void Reset() => (_lead, _speed) = (Vector2.Zero, 0f);

    /// <summary>Returns the point to steer toward. The extrapolation is kept, but never beyond the remaining braking distance.</summary>
    /// <param name="speed">The view's smoothed speed in units per second. The instant one is too high while it catches up.</param>
    /// <param name="braking">The deceleration in units per second squared.</param>
    public Vector2 Update(Character character, float speed, float braking, float deltaTime)
    {
        if (character.MoveInput.SqrLength > MinInputSquared)
        {
            (_lead, _speed) = (character.Position - character.ServerPosition, MathF.Min(speed, character.MaxSpeed));
            RestSeconds = 0f;
            return character.Position;
        }

        _speed -= braking * deltaTime;
        RestSeconds = _speed <= 0f ? RestSeconds + deltaTime : 0f;
        _lead = _speed > 0f && braking > 0f ? Vector2.ClampLength(_lead, _speed * _speed / (2f * braking)) : Vector2.Zero;
        return _lead.IsZero ? character.Position : character.ServerPosition + _lead;
    }
}
