using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Vehicles.Deployables;

public abstract class TrackedMinePart : CharacterPart<TrackedMineBehaviour>;
