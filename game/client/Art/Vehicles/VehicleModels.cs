/*
 * Maps vehicle identifiers to models that are built once and then shared. Get builds a model when
 * it is first asked for, and PreloadAsync walks the same table on a worker thread so that later
 * calls find the work done. Both may run at the same time, because the table is only read after
 * its creation and each Lazy lets one thread build while others wait.
 */
using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The model of every vehicle, built on first use.</summary>
public static class VehicleModels
{
    /// <summary>
    /// Has to stay above Identifiers, which copies its keys: static initializers run in textual
    /// order.
    /// </summary>
    private static readonly Dictionary<VehicleConfig.Identifier, Lazy<VehicleModel>> Models = new()
    {
        [VehicleConfig.Identifier.TankHeavy01] = Lazy<HeavyTank>(),
        [VehicleConfig.Identifier.JeepMachineGun] = Lazy<GunJeep>(),
        [VehicleConfig.Identifier.AntiAircraft] = Lazy<RocketCarrier>(),
        [VehicleConfig.Identifier.Arty01] = Lazy<Artillery>(),
        [VehicleConfig.Identifier.TankMedium01] = Lazy<MediumTank>(),
        [VehicleConfig.Identifier.JeepJumper] = Lazy<Scout>(),
        [VehicleConfig.Identifier.TankFire] = Lazy<FlameTank>(),
        [VehicleConfig.Identifier.Sniper] = Lazy<Sniper>(),
        [VehicleConfig.Identifier.TankLight02] = Lazy<EngineerTank>(),
        [VehicleConfig.Identifier.TankHeavy02] = Lazy<TwinGunTank>(),
        [VehicleConfig.Identifier.TankMedium02] = Lazy<SmokeTank>(),
        [VehicleConfig.Identifier.JeepRocket] = Lazy<TorpedoBuggy>(),
        [VehicleConfig.Identifier.Arty02] = Lazy<MortarCarrier>(),
        [VehicleConfig.Identifier.TankLight03] = Lazy<MineCarrier>(),
        [VehicleConfig.Identifier.TankAcid] = Lazy<AcidTank>(),
        [VehicleConfig.Identifier.MLRS] = Lazy<FanLauncher>(),
        [VehicleConfig.Identifier.TankHeavy04] = Lazy<AssaultGun>(),
        [VehicleConfig.Identifier.Electric] = Lazy<CoilTank>(),
    };

    /// <summary>The vehicles that have a model.</summary>
    public static IReadOnlyList<VehicleConfig.Identifier> Identifiers { get; } = [.. Models.Keys];

    /// <summary>
    /// Blocks while the model is built, here or on the preloading thread. An identifier without an
    /// entry throws.
    /// </summary>
    public static VehicleModel Get(VehicleConfig.Identifier vehicle) =>
        Models.TryGetValue(vehicle, out var model) ? model.Value : throw new KeyNotFoundException($"There is no model for {vehicle}");

    /// <summary>Builds every model on a worker thread, so that a battle's first spawn doesn't freeze the window.</summary>
    public static Task PreloadAsync() => Task.Run(() =>
    {
        // Reading Value is what builds the model. If a build throws, the task fails, the remaining
        // models wait for their first use, and that Lazy throws the same exception again.
        foreach (var model in Models.Values)
            _ = model.Value;
    });

    /// <summary>
    /// The builder is created inside the delegate, so each one serves a single Build and is then
    /// dropped.
    /// </summary>
    private static Lazy<VehicleModel> Lazy<T>() where T : VehicleBuilder, new() => new(() => new T().Build());
}
