/*
 * Gives the graph a few random samples in each frame and then calls Apply, so every frame adds one
 * averaged point.
 */
using Vek.Engine.Objects;

namespace Grimtread.Client.Developer;

/// <summary>Feeds a graph with random samples.</summary>
public sealed class CustomGraphExample : Component
{
    public required CustomGraph Graph { get; init; }

    protected override void OnUpdate()
    {
        for (var samples = Random.Instance.Range(1, 4); samples > 0; samples--)
            Graph.SetValue(Random.Instance.Range(1, 400));

        Graph.Apply();
    }
}
