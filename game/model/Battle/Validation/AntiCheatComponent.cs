using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>Rejects impossible requests from clients once the battle has started. It is off in the tutorial and in trials.</summary>
public sealed class AntiCheatComponent : IContextComponent
{
    // By owner.
    private readonly Dictionary<int, AntiCheat.Reloading> _reloadingAnticheats = [];
    private readonly Dictionary<int, AntiCheat.Movement> _movementAnticheats = [];

    private readonly Dictionary<Character, MovementLimit> _deployedLimits = []; // of turrets and tracked mines
    private RoomContext _roomContext = null!;
    private GameWorld _gameWorld = null!;

    // Vehicles can't drive in the first seconds of a battle.
    private readonly Stopwatch _startWatch = new();
    private float _startDelay;

    private bool IsOff => _gameWorld.GetGameMode() is GameMode.Tutorial or GameMode.Trial;

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        _gameWorld = _roomContext.GameWorldComponent.GameWorld;
        _gameWorld.AttachHandlers(this);
    }

    [BattleStartedHandler]
    public void OnBattleStarted()
    {
        if (IsOff)
            return;

        _startDelay = Application.Get<GameConfigStorage>().GetGameMode(_gameWorld.GetGameMode()).CameraFlyTime;
        _startWatch.Start();
        var ammo = _roomContext.AmmoComponent;
        ammo.ValidateAmmo = FindFault;
        ammo.ValidateAmmoInstantiate = ValidateAmmoInstantiateRequest;
        ammo.ValidateAmmoGroupInstantiate = ValidateAmmoGroupInstantiateRequest;
        ammo.FindTimeToShot = ownerId => FindReloading(ownerId)?.FindTimeToShot();
        ammo.ExplainRefusal = ExplainRefusal;
        _roomContext.CharacterComponent.ValidateCharacterPosition = ValidateCharacterPosition;
        _gameWorld.GetSystem<AbilitySystem>()!.ValidateActivation = ValidateActivation;

        var info = _gameWorld.GetSystem<BattleInfoSystem>()!;
        foreach (var owner in _gameWorld.OwnerSystem.Owners)
        {
            if (info.GetPlayerInfo(owner.OwnerId) is not { } player)
                continue;

            var reloading = new AntiCheat.Reloading(_gameWorld, player);
            _reloadingAnticheats[owner.OwnerId] = reloading;
            _movementAnticheats[owner.OwnerId] = new AntiCheat.Movement(_gameWorld, player);

            var guns = _roomContext.ConfigComponent.AmmoConfigStorage;
            if (guns.GetConfig(GetGun(owner, CharacterType.Vehicle)) is { } gun)
                LimitGun(gun, reloading.VehicleConfig);
            if (guns.GetConfig(GetGun(owner, CharacterType.Turret)) is { } turretGun
                && player.VehicleSlot.GetAbilityConfig(-1) is AbilityTurretConfig turret)
            {
                LimitTurret(turretGun, turret);
            }
        }
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle)
    {
        if (IsOff)
            return;

        Find(_reloadingAnticheats, vehicle, "anti cheat :: can not find anti cheat reloading for ")?.OnVehicleCreated(vehicle);
        Find(_movementAnticheats, vehicle, "anti cheat :: can not find anti cheat movement for ")?.OnVehicleCreated(vehicle);
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        if (IsOff)
            return;

        Find(_reloadingAnticheats, vehicle, "Cannot find anti cheat reloading for ")?.OnVehicleDestroyed(vehicle);
        Find(_movementAnticheats, vehicle, "Cannot find anti cheat movement for ")?.OnVehicleDestroyed(vehicle);
    }

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character)
    {
        if (character is Turret or TrackedMine)
            _deployedLimits[character] = new MovementLimit(_gameWorld, character);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character) => _deployedLimits.Remove(character);

    [WorldUpdateHandler]
    public void OnWorldUpdate(float seconds)
    {
        var isHeld = _startWatch.Elapsed.TotalSeconds < _startDelay;
        foreach (var movement in _movementAnticheats.Values)
            Update(movement.Limit, seconds, isHeld);
        foreach (var limit in _deployedLimits.Values)
            Update(limit, seconds, isHeld);
    }

    public bool ValidateAmmoInstantiateRequest(int ownerId) => FindReloading(ownerId)?.Validate() ?? true;

    public bool ValidateAmmoGroupInstantiateRequest(int ownerId, int shots) => FindReloading(ownerId)?.ValidateGroup(shots) ?? true;

    public bool ValidateActivation(Vehicle vehicle)
    {
        var isValid = FindReloading(vehicle.OwnerId)?.CanAct() ?? true;
        if (!isValid)
            Log.Info("anti cheat :: the vehicle can't use its ability now; character id = " + vehicle.CharacterId, 1);

        return isValid;
    }

    public Vector2 ValidateCharacterPosition(Character character, Vector2 newPosition)
    {
        if (character is not Vehicle)
            return _deployedLimits.GetValueOrDefault(character)?.Validate(newPosition) ?? newPosition;

        var movement = Find(_movementAnticheats, character.OwnerId, "Cannot find anti cheat movement for ownerId = ");
        return movement?.Validate(newPosition) ?? newPosition;
    }

    /// <summary>Whether a tracked mine has driven for this long without a jump, so that its victims can have seen it.</summary>
    public bool HasBeenInSight(TrackedMine mine, float seconds) => _deployedLimits.GetValueOrDefault(mine)?.TimeSinceJump >= seconds;

    /// <summary>Returns the ammunition config id that an owner's vehicle or turret fires.</summary>
    private static int GetGun(Owner owner, CharacterType characterType) => characterType == CharacterType.Turret
        ? OrvaneConfigurator.GetSecondaryAmmoConfigId(owner.GetUserId(), AbilityConfig.Identifier.Turret)
        : OrvaneConfigurator.GetBaseAmmoConfigId(owner.GetUserId());

    private static T? Find<T>(Dictionary<int, T> anticheats, Vehicle vehicle, string warning)
        where T : AntiCheat.Base
    {
        var anticheat = anticheats.GetValueOrDefault(vehicle.OwnerId);
        if (anticheat == null)
            Log.Error(warning + vehicle.ToJsonString(writeTypes: true));

        return anticheat;
    }

    private static T? Find<T>(Dictionary<int, T> anticheats, int ownerId, string warning)
        where T : AntiCheat.Base
    {
        var anticheat = anticheats.GetValueOrDefault(ownerId);
        if (anticheat == null)
            Log.Error(warning + ownerId);

        return anticheat;
    }

    private void Update(MovementLimit? limit, float seconds, bool isHeld)
    {
        limit?.Update(seconds, isHeld);

        // An offline battle runs on the client. With slow frames, its reports and ticks alternate so unevenly that bots would be held back.
        // Only obstacles and the border limit them there.
        if (_roomContext.Passport.IsOfflineMode)
            limit?.AllowAtOnce(float.PositiveInfinity);
    }

    private AntiCheat.Reloading? FindReloading(int ownerId) =>
        Find(_reloadingAnticheats, ownerId, "Cannot find anti cheat reloading for ownerId = ");

    /// <summary>
    /// Returns what is wrong with a shot, or null. Clients may fire only their own vehicle's or turret's gun, and attach only charge data;
    /// all other shots come from the server.
    /// </summary>
    private string? FindFault(Character shooter, AmmoConfig config, DataTable? extendedUserData)
    {
        if (shooter.CharacterType is not (CharacterType.Vehicle or CharacterType.Turret))
            return "the character has no gun";
        if (_gameWorld.OwnerSystem.GetOwner(shooter.OwnerId) is not { } owner || config.ConfigId != GetGun(owner, shooter.CharacterType))
            return "the ammunition isn't that of the character's gun";
        if (extendedUserData?.Keys.All(AmmoExtentions.IsChargeKey) == false)
            return "the shot's data is more than a charge";

        return shooter.CharacterType == CharacterType.Turret || LimitCharge(shooter.OwnerId, extendedUserData)
            ? null
            : "the gun needs a charge";
    }

    private string ExplainRefusal(int ownerId)
    {
        if (_reloadingAnticheats.GetValueOrDefault(ownerId) is not { Vehicle: not null } gun)
            return "the owner has no vehicle";

        return gun.CanAct() ? "the gun isn't loaded" : "the vehicle is stunned, blinded or in the air";
    }

    private bool LimitCharge(byte ownerId, DataTable? charge) =>
        _reloadingAnticheats.GetValueOrDefault(ownerId)?.LimitCharge(charge) ?? true;

    /// <summary>Lets a vehicle's volleys follow the gun's cascade and spread, and limits a grenade's aim point to its range.</summary>
    private static void LimitGun(AmmoConfig ammo, VehicleConfig vehicle)
    {
        var spread = vehicle.GetVolleyWidth(ammo.Range) / 2;
        var range = MathF.Max(ammo.Range, vehicle.AmmoCharging ? vehicle.AmmoMaxRangeCharged : 0);
        ammo.MaxShotsPerRequest = vehicle.AmmoPerCascade;
        ammo.Volley = new VolleyPattern(
            vehicle.CascadeInterval, 2 * spread, vehicle.Aim is not (AimType.Cone or AimType.FrustumCone), vehicle.CascadeMoving);
        ammo.MinAimDistance = vehicle.AmmoMinRange;
        ammo.MaxAimDistance = MathF.Sqrt(range * range + spread * spread) + AntiCheat.RangeSlack;
    }

    private static void LimitTurret(AmmoConfig ammo, AbilityTurretConfig turret)
    {
        ammo.MaxShotsPerRequest = 1;
        ammo.Volley = new VolleyPattern(Interval: 0, Width: 0, IsParallel: false, IsFollowing: false);
        if (turret.FireRate > 0)
            ammo.MaxShotsPerSecond = 1 / turret.FireRate;
    }
}
