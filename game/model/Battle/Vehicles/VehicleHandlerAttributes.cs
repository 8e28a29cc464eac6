namespace Grimtread.Model.Battle.Vehicles;

/// <summary><c>void (Vehicle vehicle)</c>: a vehicle was created; the vehicle system doesn't list it yet.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleCreatedHandlerAttribute : Attribute;

/// <summary><c>void (Vehicle vehicle)</c>: a vehicle was destroyed; the vehicle system still lists it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleDestroyedHandlerAttribute : Attribute;

/// <summary><c>void (Vehicle vehicle, byte ammoCount)</c>: the vehicle gets that many shots at once.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleFastReloadHandlerAttribute : Attribute;
