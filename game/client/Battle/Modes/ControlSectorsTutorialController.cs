using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Model.Maps;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Guides the hero to the control points. The widgets are opened earlier, by <see cref="BattleStartMinimapTutorial"/>.</summary>
public sealed class ControlSectorsTutorialController(MapConfig map) : IGameModeController
{
    private Component[] _guides = [];

    public void OnStart() => _guides =
    [
        TutorialMarkers.PlaceCapturePoints(map),
        ControlSectorsTutorialHintWidget.Create(UIManager.Instance.WindowTransform!),
    ];

    public void OnStop()
    {
        foreach (var guide in _guides)
            guide.Object.Destroy();
    }
}
