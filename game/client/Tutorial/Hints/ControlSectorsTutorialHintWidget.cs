using Grimtread.Client.Tutorial.Markers;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>In the sectors tutorial, sends the hero to the marked point and, once there, asks them to stay.</summary>
public sealed class ControlSectorsTutorialHintWidget : Component
{
    private const float SwapSeconds = 0.2f;
    private const float StartDelay = 0.5f;

    private readonly EventObserver<TutorialCapturePointEvent> _eventObserver = new();
    private bool _isOnPoint;

    public required Transform ObjectCapture { get; init; }

    public required Transform ObjectStay { get; init; }

    public static ControlSectorsTutorialHintWidget Create(Transform canvas)
    {
        var root = ModeTutorialWidget.AtLowerEdge(UIKit.Group(canvas, "sectors hint"));
        return root.Object.Add(new ControlSectorsTutorialHintWidget
        {
            ObjectCapture = ModeTutorialWidget.Banner(root, "[ui_tutorial_sectors_capture]").Transform.Parent!,
            ObjectStay = ModeTutorialWidget.Banner(root, "[ui_battle_sectors_hint_01]").Transform.Parent!,
        });
    }

    protected override void OnCreated()
    {
        ObjectCapture.LocalScale = ObjectStay.LocalScale = Vector3.Zero;
        _eventObserver.Subscribe(OnTutorialCapturePointEvent);
        new Sequence(this).Gap(StartDelay).Append(Grow(ObjectCapture));
    }

    protected override void OnDestroyed() => _eventObserver.Unsubscribe();

    private static Tween Grow(Transform hint) => hint.TweenScale(1f, SwapSeconds).Ease(Ease.OutBack);

    private void OnTutorialCapturePointEvent(TutorialCapturePointEvent e)
    {
        if (e.IsOnPoint == _isOnPoint)
            return;
        _isOnPoint = e.IsOnPoint;
        var (leaving, coming) = _isOnPoint ? (ObjectCapture, ObjectStay) : (ObjectStay, ObjectCapture);
        Tween.Kill(this);
        new Sequence(this).Append(leaving.TweenScale(0f, SwapSeconds).Ease(Ease.InBack)).Append(Grow(coming));
    }
}
