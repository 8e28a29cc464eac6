using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>Labels the movable container nearest to the hero, until any container has been pushed.</summary>
[Window(WindowItemType.Widget)]
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class ContainerHudTutorialWidget : Window
{
    private const float CalculationThresholdDistanceSqr = 9f;
    private const float MoveDistanceSqrMax = 4f;

    private (Transform Tracker, Vector3 PositionStart)[] _containers = [];
    private Transform? _current;
    private float _currentDistanceSqr;

    public required WorldLabel Label { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(ContainerHudTutorialWidget));
        return root.AsWindow(new ContainerHudTutorialWidget { Label = WorldLabel.Create(root, "[ui_tutorial_container_hint]").Hidden() });
    }

    public override void OnShow(IWindowArgs? args) => _containers =
    [
        .. EngineScenes.Find<DynamicObstacleBehaviour>()
            .Where(obstacle => obstacle.Object.Name.Contains("container"))
            .Select(obstacle => (obstacle.Transform, obstacle.Transform.Position)),
    ];

    protected override void OnLateUpdate()
    {
        foreach (var (tracker, start) in _containers)
        {
            if ((tracker.Position - start).SqrLength >= MoveDistanceSqrMax)
            {
                UIManager.Instance.DirectlyHide(this);
                return;
            }
        }

        if (CameraBehaviour.Instance?.TrackingVehicle is { } vehicle)
            SelectNearest(vehicle.Transform.Position);
        if (_current == null)
            return;
        Label.PlaceAt(_current.Position);
        Label.Object.SetActive(Label.Tail.IsActive);
    }

    private void SelectNearest(Vector3 position)
    {
        if (_current != null && Math.Abs((_current.Position - position).SqrLength - _currentDistanceSqr) < CalculationThresholdDistanceSqr)
            return;
        _currentDistanceSqr = float.PositiveInfinity;
        foreach (var (tracker, _) in _containers)
        {
            var distanceSqr = (tracker.Position - position).SqrLength;
            if (distanceSqr < _currentDistanceSqr)
                (_current, _currentDistanceSqr) = (tracker, distanceSqr);
        }
    }
}
