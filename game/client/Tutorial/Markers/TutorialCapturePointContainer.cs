using Grimtread.Model;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Simulation.Client;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Shows the marker of the nearest control point that the hero's team doesn't own.</summary>
public sealed class TutorialCapturePointContainer : Component
{
    private const float SettleSeconds = 0.1f;

    /// <summary>One marker for each of the map's control points.</summary>
    public required TutorialCapturePoint[] Points;

    private List<ControlPointBehaviour> _views = [];

    protected override void OnCreated()
    {
        foreach (var point in Points)
            point.Object.SetActive(false);
        Pair(ObjectLifetime.Of(this)).Forget();
    }

    protected override void OnUpdate()
    {
        TutorialCapturePoint? nearest = null;
        for (var i = 0; i < _views.Count; i++)
        {
            if (!_views[i].IsOwnedBy(LocalPlayer.Current.TeamIndex) && (nearest == null || Points[i].Distance < nearest.Distance))
                nearest = Points[i];
        }

        foreach (var point in Points)
            point.Object.SetActive(point == nearest);
    }

    private static List<ControlPointBehaviour> FindViews() =>
        [.. EntityManager.Instance.GetBehaviours(static _ => true).OfType<ControlPointBehaviour>()];

    private async Task Pair(CancellationToken cancellation)
    {
        await Step.Until(() => FindViews().Count == Points.Length, cancellation);
        await Step.Seconds(SettleSeconds, cancellation);
        _views = [.. FindViews().Take(Points.Length)];
        foreach (var (view, point) in _views.Zip(Points))
            point.Transform.Position = view.Transform.Position;
    }
}
