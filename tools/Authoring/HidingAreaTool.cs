/*
 * Fills the navigation config's HidePoints on save, by sampling the outlines of the scenes' hiding
 * areas against the config's passability map. It keeps no markers, so loading and clearing do
 * nothing.
 */
using Grimtread.Client.Battle.Visibility;
using Grimtread.Tools.Maps;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>Computes the points where bots hide from the hiding areas of the open scenes.</summary>
public sealed class HidingAreaTool : Component, INavigationConfigTool
{
    public float StepSize { get; set; } = PointSampler.HideStep;

    public float ScaleFactor { get; set; } = PointSampler.HideScale;

    public void LoadData(NavigationConfig config)
    {
    }

    public void SaveData(NavigationConfig config)
    {
        // MapPassabilityConfig must be set before saving.
        var passability = new MapPassability(config.MapPassabilityConfig!);
        var areas = EngineScenes.Find<HidingArea>();
        // Shapes are refreshed first because the sampling below reads each area's Shape and takes
        // it as non-null.
        areas.ForEach(area => area.UpdateShape());
        config.HidePoints = PointSampler.HidePoints(areas.Select(area => area.Shape!.Vertices), passability, StepSize, ScaleFactor);
        Log.Error("config.HidePoints = " + config.HidePoints.Count);
    }

    public void Clear()
    {
    }
}
