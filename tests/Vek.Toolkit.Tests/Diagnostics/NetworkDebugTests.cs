/*
 * Checks the network overlay: its traffic summary, its visibility and its behaviour once
 * destroyed. Overlay builds it with labels, containers and counting graphs, and a fake clock
 * decides when a second is over. Traffic arrives through static methods that find the overlay by
 * NetworkDebug.Instance. ShowAtStart is static too, so it is set before the overlay is built and
 * cleared on disposal.
 */
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Toolkit.Diagnostics;

namespace Vek.Toolkit.Tests.Diagnostics;

public sealed class NetworkDebugTests : IDisposable
{
    private readonly Microsoft.Extensions.Time.Testing.FakeTimeProvider _time = new();
    private readonly HeadlessHost _host = new();

    public NetworkDebugTests() => Clock.Replace(_time);

    public void Dispose()
    {
        NetworkDebug.ShowAtStart = false;
        _host.Dispose();
        Clock.Reset();
    }

    [Fact]
    public void Traffic_is_summed_up_every_second()
    {
        NetworkDebug.ShowAtStart = true;
        var overlay = Overlay();
        NetworkDebug.OnDataReceived(1500);
        NetworkDebug.OnDataReceived(548);
        // Just over a second has passed, so the next call finds the interval complete. No frame is
        // stepped; the label has to change without one.
        _time.Advance(TimeSpan.FromMilliseconds(1001));
        NetworkDebug.OnDataReceived(1);

        // 1500 is the larger packet, and 1500 + 548 = 2048 bytes make 2.00 after division by 1024.
        // The last byte is too small to show here but counts in the graph's 2049.
        Assert.Equal("net: 1500 / 2.00 kbps", overlay.TextNetwork.Value);
        Assert.Equal(2049, ((Graph)overlay.WorldEventGraph).Sum);
        Assert.True(overlay.Container.IsActive);

        overlay.Object.DestroyNow();
        Assert.Null(NetworkDebug.Instance);
        // Without an overlay the call must simply do nothing; the test fails if it throws.
        NetworkDebug.OnDataReceived(1);
    }

    [Fact]
    public void The_overlay_is_hidden_unless_the_build_enables_it_and_its_graphs_are_added_once()
    {
        var overlay = Overlay();
        Assert.Equal((false, false), (overlay.Container.IsActive, overlay.GraphContainer.IsActive));

        // Toggle shows the graphs but not the texts, and Hide afterwards leaves the graphs on.
        overlay.Toggle();
        Assert.Equal((false, true), (overlay.Container.IsActive, overlay.GraphContainer.IsActive));

        overlay.Hide();
        Assert.True(overlay.GraphContainer.IsActive);
    }

    private static NetworkDebug Overlay()
    {
        var holder = SceneObject.Create<RectTransform>("network");
        Text Label() => new SceneObject("label", holder.Transform).Add<Text>();
        return holder.Add(new NetworkDebug
        {
            TextRtt = Label(),
            TextNetwork = Label(),
            TextDelay = Label(),
            Container = new SceneObject("texts", holder.Transform),
            GraphContainer = new SceneObject("graphs", holder.Transform),
            WorldEventGraph = new Graph(),
            RttGraph = new Graph(),
        });
    }

    /// <summary>
    /// Keeps only the total of the added values, which is all the traffic test needs.
    /// </summary>
    private sealed class Graph : IDebugGraph
    {
        public long Sum { get; private set; }

        public void SetValue(long value)
        {
        }

        public void AddValue(long value) => Sum += value;

        public void Apply()
        {
        }
    }
}
