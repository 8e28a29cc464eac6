using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Client;

/// <summary>
/// Applies server updates to a client's copy of a character, interpolating toward a position extrapolated from the last one received. A
/// locally controlled character isn't moved while the server trusts it.
/// </summary>
public class CharacterSynchronizer
{
    private const float AimLerpFactor = 13;
    private const float MaxAimTurn = 80; // degrees; larger turns snap

    private readonly float _extrapolationForce = GameConfig.Synchronization.ExtrapolationForce;
    private readonly float _teleportTime = GameConfig.Synchronization.CharacterTeleportTimeout;
    private readonly float _maxLagTime = GameConfig.Synchronization.MaxLagExtrapolation;

    // The latest server state. Values are timestamped, because a resent event arrives out of order.
    private Latest<Vector2> _position;
    private Latest<Vector2> _direction;
    private Latest<Vector2> _moveInput;
    private Latest<Vector2> _aim;
    private Latest<bool> _isAiming;
    private long _timestamp;

    private bool _instantSync = true;

    /// <param name="initialParam">The initial state, which is applied without interpolation.</param>
    public CharacterSynchronizer(Character character, CharacterInfoParam? initialParam)
    {
        Character = character;
        _direction.Value = character.Direction;
        if (initialParam == null)
            return;

        UpdateInfo(initialParam, 0);
        character.Position = _position.Value;
        character.Direction = _direction.Value;
    }

    /// <summary>True if the character belongs to the local player.</summary>
    public bool IsHeroCharacter { get; set; }

    /// <summary>True for the vehicle of a bot that this client controls.</summary>
    public bool IsMyBotVehicle => Character.CharacterType == CharacterType.Vehicle && BotManager.Instance.IsMyBot(Character.OwnerId);

    /// <summary>The position smoothing rate per second: each frame lerps by this value times the frame time.</summary>
    public virtual float PosLerpFactor => 30;

    /// <summary>False if this client moves the character itself.</summary>
    public virtual bool NeedSync => !IsLocallyControlled;

    protected Character Character { get; }

    private bool IsLocallyControlled => Character.Trust && IsHeroCharacter;

    /// <param name="timestamp">The server timestamp of the event that contained the update.</param>
    public void UpdateInfo(CharacterInfoParam param, long timestamp)
    {
        Character.CharacterId = param.CharacterId.Value;
        _timestamp = Math.Max(_timestamp, timestamp);
        _position.Take(param.Position, timestamp);
        _aim.Take(param.Aim, timestamp);
        _isAiming.Take(param.IsAiming, timestamp);
        if (param.Direction.IsInitialized)
            _direction.Take(param.Direction.Value, timestamp);

        Character.ServerPosition = _position.Value;
        if (_moveInput.Take(param.MoveInput, timestamp) && !IsLocallyControlled)
            Character.MoveInput = _moveInput.Value;

        if (param.UserData.IsInitialized)
            ReplaceUserData(param);

        Character.TeamIndex = param.TeamIndex.ValueOr(Character.TeamIndex);
        Character.CharacterType = (CharacterType)param.CharacterType.ValueOr((byte)Character.CharacterType);
        Character.Lag = param.Lag.ValueOr((short)Character.Lag);
        Character.OwnerId = param.OwnerId.ValueOr(Character.OwnerId);
        Character.Health = param.Health.ValueOr(Character.Health);
        Character.HealthAdder = param.HealthAdder.ValueOr(Character.HealthAdder);
        Character.HealthMultiplier = param.HealthMultiplier.ValueOr(Character.HealthMultiplier);
        Character.Level = param.Level.ValueOr(Character.Level);
        Character.SpeedMultiplier = param.SpeedMultiplier.ValueOr(Character.SpeedMultiplier);
        Character.SpeedAdder = param.SpeedAdder.ValueOr(Character.SpeedAdder);
        Character.DamagerCharacterId = param.DamagerCharacterId.ValueOr(Character.DamagerCharacterId);
        Character.DamagerOwnerId = param.DamagerOwnerId.ValueOr(Character.DamagerOwnerId);
        Character.ReceivedDamageType = param.ReceivedDamageType.ValueOr(Character.ReceivedDamageType);
        Character.Trust = param.Trust.ValueOr(Character.Trust);
        Character.ImmortalTillTimestamp = param.ImmortalTillTimestamp.ValueOr(Character.ImmortalTillTimestamp);
    }

    /// <summary>Moves the character toward the server's state. Call every frame.</summary>
    public void Update(float dt)
    {
        if (!NeedSync)
            return;

        var age = Math.Max(TimeInfo.GlobalTimestamp - _timestamp, 0) / 1000f;
        if (age > _teleportTime)
            _instantSync = true; // the state is stale, so snap to the next update
        else if (_instantSync)
            Jump();
        else
            Follow(age, dt);
    }

    private void Jump()
    {
        _instantSync = false;
        Character.Position = _position.Value;
        Character.Direction = _direction.Value;
        if (IsHeroCharacter || IsMyBotVehicle)
            return;

        Character.IsAiming = _isAiming.Value;
        Character.Aim = _aim.Value;
    }

    private void Follow(float age, float dt)
    {
        var extrapolation = _moveInput.Value * (Math.Min(age, _maxLagTime) * Character.MaxSpeed * _extrapolationForce);
        Character.Position = Vector2.Lerp(Character.Position, _position.Value + extrapolation, PosLerpFactor * dt);
        Character.Direction = _direction.Value;
        if (IsHeroCharacter || IsMyBotVehicle)
            return;

        Character.IsAiming = _isAiming.Value;
        Character.Aim = Vector2.Angle(Character.Aim, _aim.Value) > MaxAimTurn ? _aim.Value : TurnAim(dt);
    }

    /// <summary>Interpolates the aim's direction and length separately, because the length is the distance to the target.</summary>
    private Vector2 TurnAim(float dt)
    {
        var part = Math.Min(dt * AimLerpFactor, 1);
        var direction = Vector2.Slerp(Character.Aim.Normalized, _aim.Value.Normalized, part).Normalized;
        return direction * MathOperations.Lerp(Character.Aim.Length, _aim.Value.Length, part);
    }

    private void ReplaceUserData(CharacterInfoParam param)
    {
        Character.UserData.Clear();
        foreach (var (key, value) in param.UserData.Value)
            Character.UserData.Add(key, value);

        Character.UserDataVersion++;
    }
}
