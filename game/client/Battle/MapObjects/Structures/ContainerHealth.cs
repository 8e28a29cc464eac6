/*
 * Creates a health watcher for the container's behaviour when the component is created.
 */
using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Battle.MapObjects.Structures;

public sealed class ContainerHealth : ContainerPart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}
