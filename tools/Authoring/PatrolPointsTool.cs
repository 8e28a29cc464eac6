using Grimtread.Tools.Maps;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>Computes the points that bots patrol from the passable ground.</summary>
public sealed class PatrolPointsTool : Component, INavigationConfigTool
{
    public float StepSize { get; set; } = PointSampler.PatrolStep;

    public float SafetyMargin { get; set; } = PointSampler.PatrolMargin;

    public void LoadData(NavigationConfig config)
    {
    }

    public void SaveData(NavigationConfig config)
    {
        var ground = config.MapPassabilityConfig!;
        config.PatrolPoints = PointSampler.PatrolPoints(ground.WorldBoundary, new MapPassability(ground), StepSize, SafetyMargin);
        Log.Error("config.PatrolPoints = " + config.PatrolPoints.Count);
    }

    public void Clear() => this.ClearContainer();
}
