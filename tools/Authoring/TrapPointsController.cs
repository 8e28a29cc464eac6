using Grimtread.Tools.Authoring.Markers;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>The base of the tools for the points where bots lay mines or place turrets.</summary>
public abstract class TrapPointsController : PointsControllerBase
{
    protected void Load(List<NavigationConfig.TrapPoint>? points, string name)
    {
        this.ClearContainer();
        foreach (var trap in points ?? [])
            AddPoint<PointGizmo>(new Point { X = trap.X, Y = trap.Y, Radius = trap.Radius, TeamMask = trap.TeamMask }, name);
    }
}

public sealed class MinePointsController : TrapPointsController, INavigationConfigTool
{
    public void LoadData(NavigationConfig config) => Load(config.MinePoints, "MinePoint");

    public void SaveData(NavigationConfig config) => config.MinePoints = SavePoints(point => point.ToTrapPoint());
}

public sealed class TurretPointsController : TrapPointsController, INavigationConfigTool
{
    public void LoadData(NavigationConfig config) => Load(config.TurretPoints, "TurretPoint");

    public void SaveData(NavigationConfig config) => config.TurretPoints = SavePoints(point => point.ToTrapPoint());
}
