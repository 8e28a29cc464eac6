using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Simulation.Client;

namespace Grimtread.Client.Battle.Events;

/// <summary>The wreck of a destroyed vehicle has appeared.</summary>
public sealed class CorpseSpawnEvent(Transform target, ICharacterBehaviour character) : Event
{
    public Transform Target => target;

    public ICharacterBehaviour Character => character;
}
