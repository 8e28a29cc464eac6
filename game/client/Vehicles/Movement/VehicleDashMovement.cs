/*
 * Drives a vehicle along a fixed direction at the configured speed, brakes it briefly afterwards,
 * and resolves what it rams on the way. VehicleMovement calls UpdateTimers on each physics step
 * and Simulate only while IsActive. Activate starts the run; distance, timeout, a dash stun, an
 * obstacle or another dashing vehicle ends it through Deactivate. Deadlines are compared with
 * _time, which only UpdateTimers advances. The trigger callbacks track overlapping vehicles
 * between dashes too, so that Activate can ram those already touching.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Engine.Physics;
using Vek.Network.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>The dash of a vehicle that this client drives, and the kicks that the server relays for any vehicle.</summary>
public sealed class VehicleDashMovement
{
    private const float StopSeconds = 0.2f;
    private const float StopModifier = 7f;
    private const float IgnoreSeconds = 0.5f;
    private const float ExternalKickDelay = 0.4f;
    private const float HeadOnAngle = 50f;
    private const float StraightAheadAngle = 25f;

    private readonly VehicleBehaviour _vehicle;
    private readonly DrivingModel _driving;
    private readonly NetworkEventObserver<SpecialInfluenceEvent> _kickObserver;

    // One entry for each pair of overlapping colliders.
    private readonly List<VehicleBehaviour> _possibleCollisions = [];
    /// <summary>
    /// Stays sorted by EndTime, because entries are appended with the same 0.5 s added to a clock
    /// that only moves on; UpdateTimers therefore needs to look only at the first.
    /// </summary>
    private readonly List<(VehicleBehaviour Vehicle, float EndTime)> _ignoredCollisions = [];
    private readonly HashSet<int> _rammedCharacterIds = [];
    private (Vector2 Position, float Duration, float DueTime)? _externalKick;
    private AbilityDashConfig _config = null!; // set when a dash starts
    private Vector2 _direction;
    private Vector2 _startPosition;
    private bool _isRunning;
    private float _time;
    private float _phaseEndTime;

    public VehicleDashMovement(VehicleBehaviour vehicle, DrivingModel driving)
    {
        _vehicle = vehicle;
        _driving = driving;
        _kickObserver = new NetworkEventObserver<SpecialInfluenceEvent>(OnSpecialInfluence);
    }

    /// <summary>True during the run and the braking that follows it.</summary>
    public bool IsActive { get; private set; }

    /// <summary>
    /// Leaves out the braking, unlike IsActive, but also holds when only the character's ability
    /// state reports a dash.
    /// </summary>
    public bool IsDashing => _isRunning || _vehicle.Character.IsAbilityDashActive();

    public void Activate(Vector2 direction, AbilityDashConfig config)
    {
        if (IsActive)
            return;

        // ProcessCollision does nothing unless IsActive is set, so the flag must come before the
        // loop below.
        IsActive = _isRunning = true;
        (_config, _direction) = (config, direction);
        _startPosition = _vehicle.Position2d;
        // Timeout for a run that is held up: twice the time that the full range takes. A range of
        // 10 at speed 20 gives 1 s, while Simulate ends an unhindered run after about 0.5 s.
        _phaseEndTime = _time + config.MaxRange * 2f / config.Speed;
        _rammedCharacterIds.Clear();
        foreach (var other in _possibleCollisions)
            ProcessCollision(other);
    }

    public void Deactivate()
    {
        if (!_isRunning)
            return;

        // IsActive stays true so that Simulate brakes for the next 0.2 s. The guard above keeps
        // repeated calls from prolonging that.
        _isRunning = false;
        _phaseEndTime = _time + StopSeconds;
        AbilityManager.DeactivateDash(_vehicle);
    }

    public void UpdateTimers(float deltaTime)
    {
        _time += deltaTime;
        if (_vehicle.Character.IsDashStunActive())
            Deactivate(); // both have dashed at each other, but this client didn't know yet that the other was dashing

        // One deadline serves both phases. When the run times out, IsActive stays true and
        // Deactivate starts the braking; when the braking is over, IsActive becomes false and
        // Deactivate returns at once.
        if (_time >= _phaseEndTime)
        {
            IsActive = _isRunning;
            Deactivate();
        }

        // With no kick pending, the comparison with null is false.
        if (_time >= _externalKick?.DueTime)
            RunExternalKick();

        while (_ignoredCollisions.Count > 0 && _time >= _ignoredCollisions[0].EndTime)
        {
            var other = _ignoredCollisions[0].Vehicle;
            _ignoredCollisions.RemoveAt(0);
            if (IsOpponent(other)) // a pooled view may be serving a team-mate by now
                FriendlyCollisions.SetIgnored(_vehicle, other, false);
        }
    }

    public void Simulate(float deltaTime)
    {
        if (!_isRunning)
        {
            _driving.ProcessStop(deltaTime, StopModifier);
            return;
        }

        _driving.Move(_direction, _direction * _config.Speed, deltaTime);
        if (Vector2.SqrDistance(_startPosition, _vehicle.Position2d) > _config.MaxRange * _config.MaxRange)
            Deactivate();
    }

    public void OnStop()
    {
        _kickObserver.Unsubscribe();
        IsActive = _isRunning = false;
    }

    public void OnTriggerEnter(Collider collider)
    {
        if (ViewOf(collider) is not { } view)
            return;

        if (view is VehicleBehaviour other)
        {
            _possibleCollisions.Add(other);
            ProcessCollision(other);
        }
        else if (IsActive && _rammedCharacterIds.Add(view.Character.CharacterId))
        {
            // Adding a repeated id returns false, so a character with several colliders is
            // reported once per dash.
            _vehicle.Control.SendCollision(view, 0f, 0f, Vector2.One);
        }
    }

    public void OnTriggerExit(Collider collider)
    {
        // Takes out a single entry, so a vehicle stays listed until the last of its overlapping
        // colliders has left.
        if (ViewOf(collider) is VehicleBehaviour other)
            _possibleCollisions.Remove(other);
    }

    public void OnContactBegin(Contact contact)
    {
        var layer = contact.Other.Object.Layer;
        if (!_isRunning || !_vehicle.IsHeroOwner
            || !(ClientConfig.Layer.IsObstacleLayer(layer) || ClientConfig.Layer.IsLayerCollisionForBullets(layer)))
            return;

        // A graze does not end the dash: 30 degrees between normal and relative velocity stops it,
        // 70 lets it go on.
        if (Vector2.Angle(contact.Normal.ToVector2(), contact.RelativeVelocity.ToVector2()) < HeadOnAngle)
            Deactivate();
    }

    private static StandardCharacterBehaviour? ViewOf(Collider collider) =>
        collider.Object.Layer == ClientConfig.Layer.Character.Id ? collider.Object.InParents<StandardCharacterBehaviour>() : null;

    private bool IsOpponent(VehicleBehaviour other) => other.IsAlive && other.Character.TeamIndex != _vehicle.Character.TeamIndex;

    private bool IsIgnored(VehicleBehaviour other)
    {
        foreach (var ignored in _ignoredCollisions)
        {
            if (ignored.Vehicle == other)
                return true;
        }

        return false;
    }

    private void ProcessCollision(VehicleBehaviour other)
    {
        // The ignore entry also covers further colliders of the same vehicle, so an opponent is
        // hit at most once in 0.5 s.
        if (!IsActive || !IsOpponent(other) || IsIgnored(other))
            return;

        _ignoredCollisions.Add((other, _time + IgnoreSeconds));
        FriendlyCollisions.SetIgnored(_vehicle, other, true);
        var point = (_vehicle.Position2d + other.Position2d) / 2f;
        _vehicle.Battle.ObjectFactory.SpawnDashSparks(point.ToVector3(), (point + _direction).ToVector3());
        if (!other.IsDashing && !other.Character.IsImmortal)
            KickAside(other);

        _vehicle.Control.SendCollision(other, point);
        if (!other.IsDashing)
            return;

        // Two dashing vehicles stop each other, and a kick already received from the server is
        // applied now instead of after its delay.
        RunExternalKick();
        Deactivate();
    }

    private void KickAside(VehicleBehaviour other)
    {
        var travel = _vehicle.Velocity.IsZero ? _direction : _vehicle.Velocity;
        var direction = other.Position2d - _vehicle.Position2d;
        var angle = Vector2.SignedAngle(direction, travel);
        // A target less than 25 degrees off the travel is kicked at right angles to it, out of the
        // path, to a side chosen by the sign of the angle. One at 40 degrees is pushed straight
        // away from this vehicle.
        if (MathF.Abs(angle) < StraightAheadAngle)
            direction = angle < 0f ? travel.PerpendicularCounterClockwise() : travel.PerpendicularClockwise();

        var kick = direction.Normalized * _config.KickDistance;
        other.Control.Kick(kick, _config.KickDuration);
        other.Control.SendKick(kick, _config.KickDuration);
    }

    private void OnSpecialInfluence(SpecialInfluenceEvent e)
    {
        // A newer event replaces a kick that is still waiting.
        if (e.VehicleId.Value == _vehicle.VehicleId && e.KickPosition.IsInitialized)
            _externalKick = (e.KickPosition.Value, e.KickDuration.ValueOrDefault, _time + ExternalKickDelay);
    }

    private void RunExternalKick()
    {
        if (_externalKick is not { } kick)
            return;

        _externalKick = null;
        // The kick position is absolute, so the offset is taken from where the vehicle stands now,
        // after any movement during the delay.
        _vehicle.Control.Kick(kick.Position - _vehicle.Position2d, kick.Duration);
    }
}
