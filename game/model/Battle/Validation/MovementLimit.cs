using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>
/// Lets a character get no further than it can have driven, and not into an obstacle. It is at once where its client has driven it during a
/// gap in the connection, but only now and then: a client that often pretends to have one can't dodge every shot with a jump.
/// </summary>
public sealed class MovementLimit(GameWorld world, Character character)
{
    // Applies to the character's speed on the server, which is a little below the top speed on clients.
    private const float SpeedTolerance = 1.2f;

    // All in seconds.
    private const float ImpactDelay = AmmoComponent.TimeImprecision / 1000f; // until the client knows what slows it down
    private const float MaxDelay = 0.07f; // of a report: one got lost before it
    private const float MaxFrame = 0.1f; // what a slow client usually drives in one frame, and so between two reports
    private const float MinGap = 0.3f; // longer than two frames of a slow client, as a report may get lost
    private const float MaxGap = 5;
    private const float GapInterval = 15;
    private const float MinDetourTime = 1;
    private const float DetourInterval = 5;
    private const float CatchUpTime = 2;

    // By how much an enemy can push a character at once and in a second, and how near it must be for that. All in units.
    private const float MaxPush = 3;
    private const float PushSpeed = 4;
    private const float PushDistance = 2;

    // Positions are rounded on their way. A turret, which can't move, reports a hundredth of a unit more or less.
    private const float MinStep = 0.03f;

    // Units by which a correction can be seen: a third of a hull. Slow frames of an honest client cause many smaller ones.
    private const float VisibleCorrection = 1;

    private readonly MapSystem _map = world.GetSystem<MapSystem>()!;

    private Vector2 _position = character.Position;
    private Vector2 _lastFreePosition = character.Position;
    private float _lead; // units that the character is ahead of its speed; behind it if negative
    private Vector2 _stride; // how far it has got in about the length of a slow frame: nowhere if it sways on the spot
    private float _speedFactor = 1;
    private float _slowedTime;
    private float _silence;
    private float _sinceGap = GapInterval;
    private Vector2? _positionBehind; // as last reported, if an obstacle is on the straight way there
    private float _blockedTime; // how long there has been one
    private float _detourTime; // how long the client can have driven round it to the reported position

    // Distances that the character may move at once, whatever its speed.
    private float _push = MaxPush;
    private (float Distance, float TimeLeft) _leap;
    private (float Distance, float TimeLeft) _gap;

    // How long the character may still report positions from a leap, a dash or a kick, which pass over obstacles.
    private float _flightTime;

    /// <summary>Seconds since the character has caught up with its client in one jump, which the other players can't see coming.</summary>
    public float TimeSinceJump => _sinceGap;

    private float Speed => character.MaxSpeed * SpeedTolerance * _speedFactor;

    private float MaxStep => MathF.Max(0, Speed * MaxDelay - _lead);

    /// <summary>Counts what the character can drive in one tick.</summary>
    /// <param name="isHeld">Whether no vehicle can drive yet.</param>
    public void Update(float seconds, bool isHeld)
    {
        UpdateSpeedFactor(seconds, isHeld);
        LeaveObstacle(seconds);
        _silence += seconds;
        if (_silence > MinGap)
            _stride = Vector2.Zero;

        // A client with slow frames reports few and long steps. One that stands still or is silent may not save up for a jump.
        _lead = MathF.Max(-MathF.Min(_stride.Length, Speed * MaxFrame), _lead - Speed * seconds);
        _push = MathF.Min(_push + PushSpeed * seconds, MaxPush);
        _sinceGap += seconds;
        _leap.TimeLeft -= seconds;
        _gap.TimeLeft -= seconds;
        if (_silence > MinGap && _sinceGap > GapInterval)
            _gap = (Speed * MathF.Min(_silence, MaxGap), CatchUpTime);
        GetRoundObstacle(seconds);
    }

    public Vector2 Validate(Vector2 newPosition)
    {
        var interval = _silence;
        _silence = 0;
        var step = newPosition - _position;
        if (step.Length < MinStep)
        {
            (_stride, _positionBehind) = (Vector2.Zero, null);
            return _position;
        }

        var (stride, reportedLength) = (_stride, step.Length);
        step = LimitStep(step, interval);
        if (reportedLength - step.Length > VisibleCorrection)
            Log.Info("anti cheat :: the character can't have got that far; character id = " + character.CharacterId, 1);

        var isFree = IsFree(_position + step);
        var isBlocked = !isFree && (_flightTime <= 0 || !_map.IsInsideBorder(_position + step));
        _positionBehind = isBlocked && IsFree(newPosition) ? newPosition : null;
        if (isBlocked)
        {
            _stride = stride / 2; // it hasn't moved
            Log.Info("anti cheat :: the character can't stand inside an obstacle; character id = " + character.CharacterId, 1);
            return _position;
        }

        _position += step;
        if (isFree)
            _lastFreePosition = _position;

        return _position;
    }

    /// <summary>Returns how many units the position is beyond what the character can have driven or leapt since its last report.</summary>
    public float GetExcess(Vector2 position)
    {
        var leap = _leap.TimeLeft > 0 ? _leap.Distance : 0;
        var gap = _gap.TimeLeft > 0 ? _gap.Distance : 0;
        return Vector2.Distance(position, _position) - MathF.Max(MaxStep, MathF.Max(leap, gap));
    }

    /// <summary>Allows a move that the character makes faster than it drives.</summary>
    public void AllowAtOnce(float distance) =>
        _leap = (_leap.TimeLeft > 0 ? MathF.Max(_leap.Distance, distance) : distance, CatchUpTime);

    private static Vector2 Take(ref float reserve, Vector2 step)
    {
        step = Vector2.ClampLength(step, reserve);
        reserve -= step.Length;
        return step;
    }

    private Vector2 LimitStep(Vector2 step, float interval)
    {
        var lead = MaxStep;
        if (step.Length > lead)
        {
            if (_leap.TimeLeft > 0 && _leap.Distance > lead)
                return Take(ref _leap.Distance, step);

            if (_push > lead && IsPushed())
                return Take(ref _push, step);

            if (_gap.TimeLeft > 0 && _gap.Distance > lead)
            {
                (_sinceGap, _gap.TimeLeft) = (0, MathF.Min(_gap.TimeLeft, MinGap)); // the delayed reports arrive together
                return Take(ref _gap.Distance, step);
            }
        }

        step = Vector2.ClampLength(step, lead);
        _lead += step.Length;
        _stride = step + _stride * MathF.Max(0, 1 - interval / MaxFrame);
        return step;
    }

    private void UpdateSpeedFactor(float seconds, bool isHeld)
    {
        var factor = isHeld ? 0 : character.IsLeapActive() ? 1 : character.GetSpeedFactor() * character.GetGearSpeedModifier();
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

        MoveTo(_lastFreePosition);
    }

    /// <summary>
    /// Takes a character after its client, which has driven round an obstacle: it would never catch up. The client can't choose the moment,
    /// or it would dodge a shot.
    /// </summary>
    private void GetRoundObstacle(float seconds)
    {
        if (_positionBehind is not { } position)
        {
            (_blockedTime, _detourTime) = (0, 0);
            return;
        }

        _blockedTime += seconds;
        var isInReach = Vector2.Distance(_position, position) <= Speed * MathF.Min(_blockedTime, MaxGap);
        _detourTime = isInReach ? _detourTime + seconds : 0;
        if (_detourTime <= MinDetourTime || _sinceGap <= DetourInterval)
            return;

        MoveTo(position);
        (_lastFreePosition, _positionBehind, _sinceGap) = (position, null, 0);
    }

    private void MoveTo(Vector2 position)
    {
        _position = position;
        world.CharacterSystem.GetCharacterControl(character.CharacterId)?.TargetMovePoint = position;
    }

    /// <summary>Whether an enemy's vehicle or turret is near enough to push this character.</summary>
    private bool IsPushed()
    {
        if (character is Turret)
            return false;

        foreach (var other in world.CharacterSystem.Characters)
        {
            if (other is not (Vehicle or Turret) || other.TeamIndex == character.TeamIndex)
                continue;

            var reach = (other.Size.Length + character.Size.Length) / 2 + PushDistance;
            if (Vector2.Distance(other.Position, character.Position) < reach)
                return true;
        }

        return false;
    }

    // The middle of the hull counts: one that brushes a wall may stay there.
    private bool IsFree(Vector2 position) => _map.IsFree(position, character.Size.x / 4);
}
