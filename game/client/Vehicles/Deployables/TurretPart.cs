using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Vek.Engine.Hosting;
using Vek.Engine.Sound;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Deployables;

public abstract class TurretPart : CharacterPart<TurretBehaviour>;
