using Grimtread.Model;
using Grimtread.Client.Hud;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>The skip button of the first battle.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialBattleWidget : Window
{
    public required Button ButtonSkip { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialBattleWidget));
        var skip = UIKit.QuietButton<ButtonWidget>(root, "[ui_tutorial_skip]", Theme.Small).At(Alignment.TopRight, -24f, -24f, 280f, 68f);
        skip.Object.Add(new JoystickIgnoreUIComponent { BlockedSide = JoystickIgnoreUIComponent.Side.Right });
        return root.AsWindow(new TutorialBattleWidget { ButtonSkip = skip });
    }

    public override void OnShow(IWindowArgs? args) => ButtonSkip.Object.SetActive(Application.Environment != Model.Environment.Beta);

    protected override void OnCreated() => ButtonSkip.Clicked += Skip;

    protected override void OnUpdate()
    {
        if (DeveloperKeys.WasPressed(Key.Escape))
            Skip();
    }

    private static void Skip()
    {
        new SimpleClientAnalyticEvent("tutorial_skip").Launch();
        TutorialManager.Instance.SkipBattleTutorial();
    }
}
