namespace Grimtread.Model.Battle.Vehicles;

/// <summary>Marks a method <c>(Vehicle vehicle)</c> that runs when a vehicle was created; the vehicle system doesn't list it yet.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(Vehicle vehicle)</c> that runs when a vehicle was destroyed; the vehicle system still lists it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleDestroyedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(Vehicle vehicle, byte ammoCount)</c> that runs when the vehicle gets that many shots at once.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleFastReloadHandlerAttribute : Attribute;
