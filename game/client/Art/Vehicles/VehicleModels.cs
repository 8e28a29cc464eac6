namespace Grimtread.Client.Art.Vehicles;

/// <summary>Every vehicle kind, built when it is first asked for.</summary>
public static class VehicleModels
{
    private static readonly Lazy<VehicleModel>[] Kinds =
    [
        Kind<HeavyTank>(), Kind<GunJeep>(), Kind<RocketCarrier>(), Kind<Artillery>(),
        Kind<MediumTank>(), Kind<Scout>(), Kind<FlameTank>(), Kind<Sniper>(),
    ];

    public static int Count => Kinds.Length;

    public static VehicleModel Get(int kind) => Kinds[kind % Kinds.Length].Value;

    private static Lazy<VehicleModel> Kind<T>() where T : VehicleBuilder, new() => new(() => new T().Build());
}
