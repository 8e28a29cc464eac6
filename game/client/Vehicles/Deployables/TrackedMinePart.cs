namespace Grimtread.Client.Vehicles.Deployables;

public abstract class TrackedMinePart : CharacterPart<TrackedMineBehaviour>;
