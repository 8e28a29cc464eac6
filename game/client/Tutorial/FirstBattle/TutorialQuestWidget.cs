using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>States the current task of the first battle and its progress.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialQuestWidget : Window
{
    private const float PeakScale = 1.05f;

    private readonly EventObserver<TutorialQuestWidgetEvent> _eventObserver = new();

    public required Text LabelInfo { get; init; }

    public required Slider Progress { get; init; }

    public required Transform Container { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialQuestWidget));
        var panel = UIKit.Decor(root, "panel").At(Alignment.Top, 0f, -20f, 640f, 96f).Rect;
        UIFactory.Icon(panel, "flag", Theme.OwnVehicle).At(Alignment.Left, 22f, 0f, 48f, 48f);
        var label = UIKit.Title(panel, "").Tinted(Theme.OwnVehicle).Filling(88f, 34f, 28f, 8f);
        var progress = UIFactory.Bar(panel).Filling(88f, 16f, 28f, 64f);
        progress.Value = 0f;
        return root.AsWindow(new TutorialQuestWidget { LabelInfo = label, Progress = progress, Container = panel });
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
        Tween.Kill(Progress);
        Progress.TweenValue(e.Progress, 0.3f);
        new Sequence(this)
            .Append(Container.TweenScale(PeakScale, 0.2f).Ease(Ease.OutSine))
            .Append(() => LabelInfo.Value = text)
            .Append(Container.TweenScale(1f, 0.1f).Ease(Ease.InSine));
    }
}
