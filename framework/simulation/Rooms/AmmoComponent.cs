using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Fires what clients ask for. Where a shot starts is worked out here, from where the shooter must be by now; the client only says where it
/// aims.
/// </summary>
public sealed class AmmoComponent : IContextComponent
{
    private const float MaxDelay = 10; // seconds

    private readonly FireRate _fireRate = new();
    private RoomContext _roomContext = null!;
    private GameWorld _gameWorld = null!;
    private float _shootExtrapolationTime;

    public delegate bool AmmoValidation(Character shooter, AmmoConfig config, DataTable? extendedUserData);

    public delegate bool AmmoInstantiateValidation(int ownerId);

    public delegate bool AmmoGroupInstantiateValidation(int ownerId, int shots);

    /// <summary>Says whether the ammunition and what the client tells about the shot are the shooter's to use.</summary>
    public AmmoValidation? ValidateAmmo { get; set; }

    /// <summary>Says whether the vehicle of an owner can have fired a single shot by now.</summary>
    public AmmoInstantiateValidation? ValidateAmmoInstantiate { get; set; }

    /// <summary>The same for a volley.</summary>
    public AmmoGroupInstantiateValidation? ValidateAmmoGroupInstantiate { get; set; }

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        _gameWorld = _roomContext.GameWorldComponent.GameWorld;
        _shootExtrapolationTime = GameConfig.Network.Extrapolation.ShootTime;
    }

    [RequestHandler(RequestCode.Battle.AmmoInstantiate)]
    public INetworkResponse? OnAmmoInstantiateRequest(INetworkRequest request, IClientPeer peer)
    {
        var shot = (AmmoInstantiateRequest)request;
        if (FindShooter(shot.CharacterId.Value, peer) is not { } shooter)
            return null;

        var extendedUserData = ValueOf(shot.ExtendedUserData);
        if (FindConfig(shot.AmmoConfigId.Value, shooter, 1, extendedUserData) is not { } config)
            return null;

        // Last of the checks, since it takes the shot from the magazine.
        if (shooter.CharacterType == CharacterType.Vehicle && ValidateAmmoInstantiate?.Invoke(shooter.OwnerId) == false)
        {
            ReportRefusal(shooter);
            return null;
        }

        _fireRate.Count(shooter, config, 1);
        var isGrenade = IsGrenade(config);
        var start = Extrapolate(shooter) + (isGrenade ? Vector2.Zero : WeaponOffset(shooter));
        var aimPoint = isGrenade && shot.AimPosition.IsInitialized
            ? shot.AimPosition.Value
            : start + shot.Direction.Value * config.Range;
        aimPoint = WithinRange(aimPoint, start, config);
        var userData = shot.UserData.IsInitialized ? shot.UserData.Value : null;
        _gameWorld.AmmoSystem.CreateAmmo(shooter, start, aimPoint, config, userData, extendedUserData, shot.ShotIndex.Value);
        return null;
    }

    [RequestHandler(RequestCode.Battle.AmmoGroupInstantiate)]
    public INetworkResponse? OnAmmoGroupInstantiateRequest(INetworkRequest request, IClientPeer peer)
    {
        var group = (AmmoGroupInstantiateRequest)request;
        if (FindShooter(group.CharacterId.Value, peer) is not { } shooter)
            return null;

        // The request is used again once it is handled: the shots must not need it.
        if (!TryReadShots(group, out var shots))
        {
            Log.Error("ammo component :: a group needs every list for each of its shots; character id = " + shooter.CharacterId);
            return null;
        }

        var extendedUserData = ValueOf(group.ExtendedUserData);
        if (FindConfig(group.BulletConfigId.Value, shooter, shots.Length, extendedUserData) is not { } config)
            return null;

        if (shooter.CharacterType == CharacterType.Vehicle && ValidateAmmoGroupInstantiate?.Invoke(shooter.OwnerId, shots.Length) == false)
        {
            ReportRefusal(shooter);
            return null;
        }

        _fireRate.Count(shooter, config, shots.Length);
        var delays = group.Delays.Params;
        var volley = new Volley(_gameWorld.AmmoSystem, shooter, config, extendedUserData)
        {
            Start = Extrapolate(shooter) + WeaponOffset(shooter),
            IsFollowing = delays.Count > 0 && group.UpdatePosition.ValueOrDefault,
        };
        for (var i = 0; i < shots.Length; i++)
        {
            var shot = shots[i];
            if (delays.Count == 0)
                volley.Fire(shot);
            else
                _roomContext.Schedule(() => volley.Fire(shot), DelayOf(delays[i].Value));
        }

        return null;
    }

    private static void ReportRefusal(Character shooter) =>
        Log.Info("ammo component :: ammo instantiate request is not valid; character id = " + shooter.CharacterId, 1);

    private static bool TryReadShots(AmmoGroupInstantiateRequest group, out Shot[] shots)
    {
        var aimPositions = group.AimPositions.Params;
        var offsets = group.ShootOffsets.Params;
        var indexes = group.ShotIndexes.ValueOrDefault;
        var userData = group.UserData.ValueOrDefault;
        var amount = aimPositions.Count;
        shots = new Shot[amount];
        if (offsets.Count != amount || !IsWhole(indexes.Length) || !IsWhole(userData.Length) || !IsWhole(group.Delays.Params.Count))
            return false;

        for (var i = 0; i < amount; i++)
        {
            shots[i] = new Shot(
                aimPositions[i].Value,
                offsets[i].Value,
                indexes.Length > 0 ? indexes[i] : (byte)0,
                userData.Length > 0 ? userData[i] : null);
        }

        return true;

        bool IsWhole(int count) => count == 0 || count == amount;
    }

    /// <summary>In milliseconds; what is no number counts as none.</summary>
    private static long DelayOf(float seconds) => seconds > 0 ? (long)(Math.Min(seconds, MaxDelay) * 1000) : 0;

    private static DataTable? ValueOf(DataTableParam param) => param.IsInitialized ? param.Value : null;

    private static bool IsGrenade(AmmoConfig config) => config.GetType() == typeof(GrenadeConfig);

    /// <summary>Pulls a grenade's aim point back to its range. Other ammunition only takes its direction from the aim point.</summary>
    private static Vector2 WithinRange(Vector2 aimPoint, Vector2 start, AmmoConfig config) =>
        config is GrenadeConfig ? start + Vector2.ClampLength(aimPoint - start, config.MaxAimDistance) : aimPoint;

    /// <summary>From the shooter to its muzzle. Some aim at a place, not just in a direction: their aims reach as far as that.</summary>
    private static Vector2 WeaponOffset(Character shooter) =>
        shooter.Aim.Normalized * shooter.Config.ShootOffset + shooter.Direction * shooter.Config.WeaponPivot;

    private static bool HasOnlyNumbers(DataTable? table)
    {
        foreach (var value in table?.Values ?? Enumerable.Empty<object>())
        {
            if (value is float number && !float.IsFinite(number))
                return false;
        }

        return true;
    }

    private Vector2 Extrapolate(Character shooter) =>
        shooter.Position + shooter.MoveInput * (shooter.MaxSpeed * _shootExtrapolationTime);

    private Character? FindShooter(int characterId, IClientPeer peer)
    {
        var shooter = _gameWorld.CharacterSystem.GetCharacterById(characterId);
        return shooter != null && _roomContext.IsControlledBy(peer, shooter) ? shooter : null;
    }

    /// <summary>The configuration with which the shooter may fire so many shots now, or none.</summary>
    private AmmoConfig? FindConfig(int configId, Character shooter, int shots, DataTable? extendedUserData)
    {
        var config = _roomContext.ConfigComponent.AmmoConfigStorage.GetConfig(configId);
        if (config == null)
            Log.Error("ammo component :: cannot find ammo config with id = " + configId);
        else if (!HasOnlyNumbers(extendedUserData))
            Log.Error("ammo component :: a shot's data must be finite; character id = " + shooter.CharacterId);
        else if (ValidateAmmo?.Invoke(shooter, config, extendedUserData) == false)
            ReportRefusal(shooter);
        else if (_fireRate.CanFire(shooter, config, shots))
            return config;

        return null;
    }

    /// <summary>One shot of a volley.</summary>
    /// <param name="Offset">From where a single shot would start.</param>
    private readonly record struct Shot(Vector2 AimPoint, Vector2 Offset, byte Index, string? UserData);

    private sealed class Volley(AmmoSystem ammoSystem, Character shooter, AmmoConfig config, DataTable? extendedUserData)
    {
        public required Vector2 Start { get; set; }

        /// <summary>Each shot starts where the shooter is by then and flies where it aims by then.</summary>
        public required bool IsFollowing { get; init; }

        public void Fire(Shot shot)
        {
            var aimPoint = shot.AimPoint;
            var offset = Vector2.ClampLength(shot.Offset, config.MaxShotOffset);
            if (IsFollowing)
            {
                Start = shooter.Position + offset;
                aimPoint = Start + shooter.Aim * config.Range;
            }

            var start = IsGrenade(config) ? Start : Start + offset;
            ammoSystem.CreateAmmo(
                shooter, start, WithinRange(aimPoint, start, config), config, shot.UserData, extendedUserData?.Clone(), shot.Index);
        }
    }
}
