using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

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
