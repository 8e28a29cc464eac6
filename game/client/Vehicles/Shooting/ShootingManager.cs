using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>Computes the aim points of shots and asks the simulation to fire them.</summary>
public static class ShootingManager
{
    public const float IntersectionRatio = 0.75f;

    /// <param name="direction">For a grenade, the offset to the target point.</param>
    public static void SendShotRequest(
        AmmoConfig baseConfig, Vector2 direction, ICharacterBehaviour vehicle, IDataTable? extendedUserData, Vector2 targetOffset = default,
        byte shotIndex = 0)
    {
        var character = vehicle.Character;
        var aimPoint = IsLobbed(baseConfig)
            ? vehicle.Position2d + direction
            : character.Position + direction * (baseConfig.Range * IntersectionRatio) + targetOffset;
        OrvaneEngine.Instance.InstantiateAmmo(character, baseConfig, direction, aimPoint, null, extendedUserData, shotIndex);
    }

    public static void SendShotGroupRequest(
        AmmoConfig baseConfig, Vector2 direction, VehicleBehaviour vehicle, Vector2[] targetOffsets, byte[] shotIndexes, float[] delays,
        IDataTable? extendedUserData)
    {
        var character = vehicle.Character;
        var center = IsLobbed(baseConfig)
            ? character.Position + direction * (baseConfig.Range * IntersectionRatio)
            : character.Position + direction * baseConfig.Range + character.Aim * character.Config.ShootOffset
                + character.Direction * character.Config.WeaponPivot;
        var aimPoints = Array.ConvertAll(targetOffsets, offset => center + offset);
        if (vehicle.VehicleConfig.Aim is AimType.Cone or AimType.FrustumCone)
            targetOffsets = new Vector2[targetOffsets.Length];

        var updatePosition = baseConfig is BulletConfig && vehicle.VehicleConfig.CascadeMoving;
        OrvaneEngine.Instance.InstantiateGroupAmmo(
            character, baseConfig, shotIndexes, targetOffsets, aimPoints, delays, updatePosition, null, extendedUserData);
    }

    private static bool IsLobbed(AmmoConfig config)
    {
        if (config is BulletConfig or FlameConfig or GrenadeConfig)
            return config is GrenadeConfig;

        Log.Error("baseConfig = " + config.GetType().Name);
        throw new NotImplementedException($"A gun cannot fire {config.GetType().Name}");
    }
}
