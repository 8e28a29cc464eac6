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
/// Validates and executes clients' fire requests. The client supplies only the aim; the start position is computed from the shooter's
/// extrapolated position.
/// </summary>
public sealed class AmmoComponent : IContextComponent
{
    /// <summary>
    /// Milliseconds by which a shot may come early. After a lost packet, all that were sent since arrive together: at a ping of 150 ms a
    /// packet is resent after 340 ms, and the second one can get lost too.
    /// </summary>
    public const long TimeImprecision = 750;

    // A shot's data goes to every player in the world update, which is lost when it outgrows a message.
    private const int MaxUserDataLength = 64;

    private const float MaxDelay = 10; // seconds

    // Milliseconds. Rather than fire every further shot of a series later than this, the gun drops one.
    private const long MaxPostponement = 500;

    private readonly FireRate _fireRate = new();
    private readonly HashSet<int> _postponing = []; // ids of characters
    private RoomContext _roomContext = null!;
    private GameWorld _gameWorld = null!;
    private float _shootExtrapolationTime;

    /// <summary>Returns why the shooter may not fire this shot, for the log, or null.</summary>
    public delegate string? AmmoValidation(Character shooter, AmmoConfig config, DataTable? extendedUserData);

    public delegate bool AmmoInstantiateValidation(int ownerId);

    public delegate bool AmmoGroupInstantiateValidation(int ownerId, int shots);

    /// <summary>Checks the ammo and the shot data that the client sent.</summary>
    public AmmoValidation? ValidateAmmo { get; set; }

    /// <summary>Checks whether an owner's vehicle is ready to fire a single shot.</summary>
    public AmmoInstantiateValidation? ValidateAmmoInstantiate { get; set; }

    /// <summary>Checks whether an owner's vehicle is ready to fire a volley.</summary>
    public AmmoGroupInstantiateValidation? ValidateAmmoGroupInstantiate { get; set; }

    /// <summary>Returns after how many milliseconds an owner's vehicle can fire the shot that has come too early, or null.</summary>
    public Func<int, long?>? FindTimeToShot { get; set; }

    /// <summary>Returns why an owner's vehicle can't fire now, for the log.</summary>
    public Func<int, string>? ExplainRefusal { get; set; }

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

        // This check comes last, because it consumes the shot from the magazine.
        if (shooter.CharacterType == CharacterType.Vehicle && ValidateAmmoInstantiate?.Invoke(shooter.OwnerId) == false)
        {
            PostponeOrRefuse(shooter, OnAmmoInstantiateRequest, request, peer);
            return null;
        }

        _fireRate.Count(shooter, config, 1);
        var isGrenade = IsGrenade(config);
        var start = isGrenade ? PositionOf(shooter) : MuzzleOf(shooter);
        var aimPoint = isGrenade && shot.AimPosition.IsInitialized
            ? shot.AimPosition.Value
            : start + shot.Direction.Value * config.Range;
        aimPoint = WithinRange(aimPoint, start, config);
        var userData = shot.UserData.IsInitialized ? DropIfTooLong(shot.UserData.Value) : null;
        _gameWorld.AmmoSystem.CreateAmmo(shooter, start, aimPoint, config, userData, extendedUserData, shot.ShotIndex.Value);
        return null;
    }

    [RequestHandler(RequestCode.Battle.AmmoGroupInstantiate)]
    public INetworkResponse? OnAmmoGroupInstantiateRequest(INetworkRequest request, IClientPeer peer)
    {
        var group = (AmmoGroupInstantiateRequest)request;
        if (FindShooter(group.CharacterId.Value, peer) is not { } shooter)
            return null;

        // Copy the shots: the request is reused after this handler, and delayed shots outlive it.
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
            PostponeOrRefuse(shooter, OnAmmoGroupInstantiateRequest, request, peer);
            return null;
        }

        _fireRate.Count(shooter, config, shots.Length);
        var start = MuzzleOf(shooter);
        if (config.Volley != null)
            Spread(shots, start, shooter.Aim, config, config.Volley);

        var delays = DelaysOf(group, config, shots.Length);
        var isFollowing = delays.Length > 0 && (config.Volley?.IsFollowing ?? group.UpdatePosition.ValueOrDefault);
        for (var i = 0; i < shots.Length; i++)
        {
            var shot = shots[i];
            if (delays.Length == 0 || delays[i] == 0)
                Fire(shot);
            else
                _roomContext.Schedule(() => Fire(shot), delays[i]);
        }

        return null;

        void Fire(Shot shot)
        {
            if (isFollowing)
            {
                start = MuzzleOf(shooter);
                shot = shot with { AimPoint = start + shot.Offset + shooter.Aim * config.Range };
            }

            var muzzle = IsGrenade(config) ? start : start + shot.Offset;
            _gameWorld.AmmoSystem.CreateAmmo(
                shooter, muzzle, WithinRange(shot.AimPoint, muzzle, config), config, shot.UserData, extendedUserData?.Clone(), shot.Index);
        }
    }

    private static void ReportRefusal(int characterId, string? cause)
    {
        Log.Info("ammo component :: ammo instantiate request is not valid; character id = " + characterId, 1);
        Log.Info("ammo component :: cause = " + cause, 1);
    }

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
                userData.Length > 0 ? DropIfTooLong(userData[i]) : null);
        }

        return true;

        bool IsWhole(int count) => count == 0 || count == amount;
    }

    /// <summary>Returns each shot's delay in milliseconds, or nothing if all fire at once.</summary>
    private static long[] DelaysOf(AmmoGroupInstantiateRequest group, AmmoConfig config, int shots) => config.Volley is { } pattern
        ? [.. Enumerable.Range(0, shots).Select(i => ToMilliseconds(pattern.Interval * i))]
        : [.. group.Delays.Params.Select(delay => ToMilliseconds(delay.Value))];

    /// <summary>Replaces the shots' offsets and aim points by those of the gun. The client chooses the centre and the first side.</summary>
    private static void Spread(Shot[] shots, Vector2 start, Vector2 defaultAim, AmmoConfig config, VolleyPattern pattern)
    {
        var aim = shots.Aggregate(Vector2.Zero, (sum, shot) => sum + shot.AimPoint - start);
        aim = (aim.IsZero ? defaultAim : aim).Normalized;
        var across = aim.PerpendicularClockwise() * pattern.Width;
        var last = config.MaxShotsPerRequest - 1;
        var isReversed = shots.Length > 1 && shots[0].Index > shots[^1].Index;
        for (var i = 0; i < shots.Length; i++)
        {
            var index = isReversed ? last - i : i;
            var offset = last > 0 ? across * ((float)index / last - 0.5f) : Vector2.Zero;
            shots[i] = shots[i] with
            {
                AimPoint = start + aim * config.Range + offset,
                Offset = pattern.IsParallel ? offset : Vector2.Zero,
                Index = (byte)index,
            };
        }
    }

    /// <summary>Converts a delay to milliseconds, capped at the maximum. NaN and negative values become 0.</summary>
    private static long ToMilliseconds(float seconds) => seconds > 0 ? (long)(Math.Min(seconds, MaxDelay) * 1000) : 0;

    private static DataTable? ValueOf(DataTableParam param) => param.IsInitialized ? param.Value : null;

    private static string? DropIfTooLong(string userData) => userData.Length <= MaxUserDataLength ? userData : null;

    private static bool IsGrenade(AmmoConfig config) => config.GetType() == typeof(GrenadeConfig);

    /// <summary>Clamps a grenade's aim point to its range. Other ammo uses the aim point only for its direction.</summary>
    private static Vector2 WithinRange(Vector2 aimPoint, Vector2 start, AmmoConfig config) => config is GrenadeConfig
        ? start + Vector2.ClampLength(aimPoint - start, config.MinAimDistance, config.MaxAimDistance)
        : aimPoint;

    private static bool HasOnlyNumbers(DataTable? table)
    {
        foreach (var value in table?.Values ?? Enumerable.Empty<object>())
        {
            if (value is not ValueType || (value is float number && !float.IsFinite(number)))
                return false;
        }

        return true;
    }

    /// <summary>Returns where the shooter's muzzle is now.</summary>
    private Vector2 MuzzleOf(Character shooter) =>
        // The aim is normalized, because for some weapons its length is the target distance.
        PositionOf(shooter) + shooter.Aim.Normalized * shooter.Config.ShootOffset + shooter.Direction * shooter.Config.WeaponPivot;

    private Vector2 PositionOf(Character shooter)
    {
        _gameWorld.CharacterSystem.ApplyMovement(shooter);
        return shooter.Position + shooter.MoveInput * (shooter.MaxSpeed * _shootExtrapolationTime);
    }

    /// <summary>
    /// Fires one shot that has come too early as soon as the gun is ready: when several packets in a row get lost, the shots of more than a
    /// second arrive together.
    /// </summary>
    private void PostponeOrRefuse(
        Character shooter, Func<INetworkRequest, IClientPeer, INetworkResponse?> fire, INetworkRequest request, IClientPeer peer)
    {
        if (FindTimeToShot?.Invoke(shooter.OwnerId) is not { } time || time > MaxPostponement || !_postponing.Add(shooter.CharacterId))
        {
            ReportRefusal(shooter.CharacterId, ExplainRefusal?.Invoke(shooter.OwnerId));
            return;
        }

        request.Retain();
        _roomContext.Schedule(
            () =>
            {
                try
                {
                    fire(request, peer);
                }
                finally
                {
                    _postponing.Remove(shooter.CharacterId); // last, so that the shot isn't postponed again
                    request.Release();
                }
            },
            time);
    }

    private Character? FindShooter(int characterId, IClientPeer peer)
    {
        var shooter = _gameWorld.CharacterSystem.GetCharacterById(characterId);
        if (shooter != null && _roomContext.IsControlledBy(peer, shooter))
            return shooter;

        ReportRefusal(characterId, shooter == null ? "the character doesn't exist" : "the sender doesn't control the character");
        return null;
    }

    /// <summary>Returns the ammo config if the shooter may fire this many shots with it now, otherwise null.</summary>
    private AmmoConfig? FindConfig(int configId, Character shooter, int shots, DataTable? extendedUserData)
    {
        var config = _roomContext.ConfigComponent.AmmoConfigStorage.GetConfig(configId);
        if (config == null)
            Log.Error("ammo component :: cannot find ammo config with id = " + configId);
        else if (!HasOnlyNumbers(extendedUserData))
            Log.Error("ammo component :: a shot's data must be finite; character id = " + shooter.CharacterId);
        else if (ValidateAmmo?.Invoke(shooter, config, extendedUserData) is { } cause)
            ReportRefusal(shooter.CharacterId, cause);
        else if (_fireRate.CanFire(shooter, config, shots))
            return config;

        return null;
    }

    /// <summary>One shot of a volley.</summary>
    /// <param name="Offset">The offset from the normal start position.</param>
    private readonly record struct Shot(Vector2 AimPoint, Vector2 Offset, byte Index, string? UserData);
}
