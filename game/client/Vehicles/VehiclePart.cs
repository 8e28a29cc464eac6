using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Vehicles;

/// <summary>Base of the components that make up a vehicle. Parts reach each other through the root.</summary>
public abstract class VehiclePart : CharacterPart<VehicleBehaviour>
{
    protected VehicleConfig Config => Behaviour.VehicleConfig;
}
