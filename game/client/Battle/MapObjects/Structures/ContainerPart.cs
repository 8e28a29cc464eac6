/*
 * Gives a container's components the behaviour they work with.
 */
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Structures;

public abstract class ContainerPart : Component
{
    /// <summary>
    /// Must be assigned before OnCreated, where the subclasses use it.
    /// </summary>
    public ContainerBehaviour Behaviour = null!;
}
