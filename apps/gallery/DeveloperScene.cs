/*
 * Shows two developer widgets on one canvas: a graph that an example component feeds with samples,
 * and a line that ArrowTest stretches between two icons.
 */
using Grimtread.Client.Developer;
using Grimtread.Client.UI;
using Vek.Engine.UI;

namespace Grimtread.Gallery;

public sealed class DeveloperScene : GalleryScene
{
    public override string Name => "developer";

    public override string Summary => "The network graph with random samples, and a line stretched between two elements";

    public override float ScreenshotSeconds => 3f;

    public override void Build()
    {
        var canvas = UIKit.CreateCanvas();
        var graph = CustomGraph.Create(canvas.Transform, "random samples", cautionValue: 300).At(Alignment.Top, 0f, -80f, 1200f, 400f);
        canvas.Object.Add(new CustomGraphExample { Graph = graph });
        canvas.Object.Add(new ArrowTest
        {
            CanvasScaler = canvas.Get<CanvasScaler>()!,
            LineRect = UIKit.Solid(canvas.Transform, Theme.Ally).At(Alignment.Center, 0f, 0f, 0f, 0f).Rect,
            A = UIKit.Icon(canvas.Transform, "coin").At(Alignment.Bottom, -400f, 100f, 80f, 80f).Transform,
            B = UIKit.Icon(canvas.Transform, "trophy").At(Alignment.Bottom, 400f, 360f, 80f, 80f).Transform,
        });
    }
}
