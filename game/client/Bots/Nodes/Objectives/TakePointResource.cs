/*
 * Works like the general resource node, but heads for the nearest points source.
 */
using Vek.Simulation.Collectables;

namespace Grimtread.Client.Bots.Nodes.Objectives;

public sealed class TakePointResource(IBotEnvironment botEnvironment) : TakeResource(botEnvironment)
{
    protected override CollectableItem? GetCollectable() => Objects.GetNearestPointsSource();
}
