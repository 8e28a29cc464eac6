using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>
/// Lets a character get no further than it can have driven, and not into an obstacle. What it could have driven during a gap in the
/// connection stays available for a moment, so that it is at once where its client has driven it.
/// </summary>
public sealed class MovementLimit(GameWorld world, Character character)
{
    // Applies to the character's speed on the server, which is a little below the top speed on clients.
    private const float SpeedTolerance = 1.2f;

    // All in seconds.
    private const float ImpactDelay = AmmoComponent.TimeImprecision / 1000f; // until the client knows what slows it down
    private const float MinGap = 0.5f;
    private const float MaxGap = 5;
    private const float CatchUpTime = 2;

    // Units that a character may be ahead of its speed: by kicks and pushes, and by the jitter of its reports.
    private const float MaxLead = 12;
    private const float MaxLeadWhileSlowed = 3;

    // Positions are rounded on their way. A turret, which can't move, reports a hundredth of a unit more or less.
    private const float MinStep = 0.03f;

    // How far from its neighbours a character can still be pushed by them, in units.
    private const float PushDistance = 2;

    private readonly MapSystem _map = world.GetSystem<MapSystem>()!;

    private Vector2 _position = character.Position;
    private Vector2 _lastFreePosition = character.Position;
    private float _reserve = MathF.Min(MaxLeadWhileSlowed, character.MaxSpeed);
    private float _speedFactor = 1;
    private float _slowedTime;
    private float _silence;
    private (float Distance, float TimeLeft) _extra;

    // How long the character may still report positions from a leap, a dash or a kick, which pass over obstacles.
    private float _flightTime;

    /// <summary>Counts what the character can drive in one tick.</summary>
    /// <param name="isHeld">Whether no vehicle can drive yet.</param>
    public void Update(float seconds, bool isHeld)
    {
        UpdateSpeedFactor(seconds, isHeld);
        LeaveObstacle(seconds);
        var speed = character.MaxSpeed * SpeedTolerance * _speedFactor;
        _silence += seconds;
        _extra.TimeLeft -= seconds;
        if (_silence > MinGap)
            Allow(speed * MathF.Min(_silence, MaxGap));

        var limit = _speedFactor < 1 && !IsPushed() ? MaxLeadWhileSlowed : MaxLead;
        if (_extra.TimeLeft > 0)
            limit = MathF.Max(limit, _extra.Distance);
        _reserve = MathF.Min(_reserve + speed * seconds, limit);
    }

    public Vector2 Validate(Vector2 newPosition)
    {
        _silence = 0;
        var step = newPosition - _position;
        if (step.Length < MinStep)
            return _position;

        if (step.Length > _reserve)
        {
            Log.Info("anti cheat :: the character can't have got that far; character id = " + character.CharacterId, 1);
            step = Vector2.ClampLength(step, _reserve);
        }

        var isFree = IsFree(_position + step);
        if (!isFree && _flightTime <= 0)
        {
            Log.Info("anti cheat :: the character can't stand inside an obstacle; character id = " + character.CharacterId, 1);
            return _position;
        }

        _reserve = MathF.Max(0, _reserve - step.Length);
        _position += step;
        if (isFree)
            _lastFreePosition = _position;

        return _position;
    }

    /// <summary>Allows a move that the character makes faster than it drives.</summary>
    public void AllowAtOnce(float distance)
    {
        Allow(distance);
        _reserve = MathF.Max(_reserve, distance);
    }

    private void Allow(float distance) =>
        _extra = (_extra.TimeLeft > 0 ? MathF.Max(_extra.Distance, distance) : distance, CatchUpTime);

    private void UpdateSpeedFactor(float seconds, bool isHeld)
    {
        var factor = isHeld ? 0 : character.IsLeapActive() ? 1 : character.GetSpeedFactor();
        _slowedTime = factor < _speedFactor ? _slowedTime + seconds : 0;
        if (factor > _speedFactor || _slowedTime > ImpactDelay || isHeld)
            _speedFactor = factor;
    }

    /// <summary>Takes a character that has stayed inside an obstacle after a flight out of it, even if its client is silent.</summary>
    private void LeaveObstacle(float seconds)
    {
        _flightTime = character.IsLeapActive() || CharacterExtensions.CanTeleport(character) ? ImpactDelay : _flightTime - seconds;
        if (_flightTime > 0 || _position == _lastFreePosition)
            return;

        _position = _lastFreePosition;
        world.CharacterSystem.GetCharacterControl(character.CharacterId)?.TargetMovePoint = _position;
    }

    /// <summary>Whether another character is near enough to push this one, which needs no speed of its own.</summary>
    private bool IsPushed()
    {
        var isPushed = false;
        var area = new Circle(character.Position, character.Size.Length / 2 + PushDistance);
        world.FixtureSystem.Scan(area, Fixture.Type.Character, fixture =>
        {
            isPushed = fixture.Owner != character;
            return isPushed ? FixtureSystem.Result.Stop : FixtureSystem.Result.Continue;
        });
        return isPushed;
    }

    // The middle of the hull counts: one that brushes a wall may stay there.
    private bool IsFree(Vector2 position) => _map.IsFree(position, character.Size.x / 4);
}
