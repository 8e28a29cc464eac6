using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>States the current task of the first battle and its progress.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialQuestWidget : Window
{
    private const float PeakScale = 1.05f;

    private readonly EventObserver<TutorialQuestWidgetEvent> _eventObserver = new();

    public required Text LabelInfo { get; init; }

    public required Transform Container { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialQuestWidget));
        var panel = UIKit.Decor(root, "panel").At(Alignment.Top, 0f, -20f, 640f, 72f).Rect;
        UIFactory.Icon(panel, "flag", Theme.OwnVehicle).At(Alignment.Left, 22f, 0f, 40f, 40f);
        var label = UIKit.Title(panel, "").Tinted(Theme.OwnVehicle).Filling(72f, 6f, 28f, 6f);
        return root.AsWindow(new TutorialQuestWidget { LabelInfo = label, Container = panel });
    }

    public override void OnShow(IWindowArgs? args) => Container.LocalScale = Vector3.Zero;

    protected override void OnEnabled() => _eventObserver.Subscribe(OnQuest);

    protected override void OnDisabled()
    {
        _eventObserver.Unsubscribe();
        Tween.Kill(this);
    }

    private void OnQuest(TutorialQuestWidgetEvent e)
    {
        Tween.Kill(this);
        if (e.State == TutorialQuestWidgetState.None)
        {
            new Sequence(this).Append(Container.TweenScale(PeakScale, 0.1f)).Append(Container.TweenScale(0f, 0.2f)).Ease(Ease.InSine);
            return;
        }

        var text = Localization.Get($"[ui_tutorial_quest_{(int)e.State:00}]");
        if (e.Total != 0)
            text += $" <color=#ffffff>{e.Current}/{e.Total}</color>";
        if (Container.LocalScale.x == 0f)
            LabelInfo.Value = text;
        new Sequence(this)
            .Append(Container.TweenScale(PeakScale, 0.2f).Ease(Ease.OutSine))
            .Append(() => LabelInfo.Value = text)
            .Append(Container.TweenScale(1f, 0.1f).Ease(Ease.InSine));
    }
}
