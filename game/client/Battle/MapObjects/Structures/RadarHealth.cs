/*
 * Creates a health watcher for the radar's behaviour when the component is created.
 */
using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Battle.MapObjects.Structures;

public sealed class RadarHealth : RadarPart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}
