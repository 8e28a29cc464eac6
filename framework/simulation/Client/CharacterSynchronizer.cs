using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Client;

/// <summary>
/// Keeps a client's copy of a character like the server's. The copy glides after the place where the character must be by now, which lies
/// a little ahead of where the server saw it. What this client drives by itself is left alone as long as the server trusts it.
/// </summary>
public class CharacterSynchronizer
{
    private const float AimLerpFactor = 13;
    private const float MaxAimTurn = 80; // degrees; a wider one jumps

    private readonly float _extrapolationForce = GameConfig.Synchronization.ExtrapolationForce;
    private readonly float _teleportTime = GameConfig.Synchronization.CharacterTeleportTimeout;
    private readonly float _maxLagTime = GameConfig.Synchronization.MaxLagExtrapolation;

    // The server's state as it was heard last. Only the newest counts: an event that had to be sent again comes late.
    private Latest<Vector2> _position;
    private Latest<Vector2> _direction;
    private Latest<Vector2> _moveInput;
    private Latest<Vector2> _aim;
    private Latest<bool> _isAiming;
    private long _timestamp;

    private bool _instantSync = true;

    /// <param name="initialParam">The first that the server tells of the character: it stands there at once.</param>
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

    /// <summary>It belongs to the local player.</summary>
    public bool IsHeroCharacter { get; set; }

    /// <summary>A vehicle of a bot that this client plays.</summary>
    public bool IsMyBotVehicle => Character.CharacterType == CharacterType.Vehicle && BotManager.Instance.IsMyBot(Character.OwnerId);

    /// <summary>The part of the way to its place that the copy covers in a second, as long as frames are short.</summary>
    public virtual float PosLerpFactor => 30;

    /// <summary>False leaves the movement of the copy to this client.</summary>
    public virtual bool NeedSync => !IsLeftToPlayer;

    protected Character Character { get; }

    private bool IsLeftToPlayer => Character.Trust && IsHeroCharacter;

    /// <param name="timestamp">Server time of the event that brought the info.</param>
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
        if (_moveInput.Take(param.MoveInput, timestamp) && !IsLeftToPlayer)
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

    /// <summary>One frame.</summary>
    public void Update(float dt)
    {
        if (!NeedSync)
            return;

        var age = Math.Max(TimeInfo.GlobalTimestamp - _timestamp, 0) / 1000f;
        if (age > _teleportTime)
            _instantSync = true; // nothing is known any more: the next that is heard counts at once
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
        var way = _moveInput.Value * (Math.Min(age, _maxLagTime) * Character.MaxSpeed * _extrapolationForce);
        Character.Position = Vector2.Lerp(Character.Position, _position.Value + way, PosLerpFactor * dt);
        Character.Direction = _direction.Value;
        if (IsHeroCharacter || IsMyBotVehicle)
            return;

        Character.IsAiming = _isAiming.Value;
        Character.Aim = Vector2.Angle(Character.Aim, _aim.Value) > MaxAimTurn ? _aim.Value : TurnAim(dt);
    }

    /// <summary>The length of an aim says how far away its goal is.</summary>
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
