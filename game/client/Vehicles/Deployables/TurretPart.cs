namespace Grimtread.Client.Vehicles.Deployables;

public abstract class TurretPart : CharacterPart<TurretBehaviour>;
