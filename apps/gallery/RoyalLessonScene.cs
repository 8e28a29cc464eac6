/*
 * Starts the battle royal tutorial with IsTrained false and, once its tutorial widget is open,
 * shows that widget again with IsMini false. The replacement runs as a task that Enter doesn't
 * wait for.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Model;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Gallery;

public sealed class RoyalLessonScene : ClientScene
{
    public override string Name => "royal-lesson";

    public override string Summary => "the battle royal's full lesson in driving and opening chests; the game shows only its short form";

    public override float ScreenshotSeconds => 8f;

    public override void Build()
    {
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        new SandboxBattle(GameMode.BattleRoyalTutorial) { IsTrained = false }.Start();
        ReplaceShortLesson().Forget();
    }

    private static async Task ReplaceShortLesson()
    {
        // Waits for the widget to open by itself first, so that the Show below comes after it.
        await Step.Until(static () => UIManager.Instance.IsWindowOpened<BattleRoyalTutorialWidget>());
        UIManager.Instance.Show<BattleRoyalTutorialWidget>(new BattleRoyalTutorialWidgetArgs(IsMini: false));
    }
}
