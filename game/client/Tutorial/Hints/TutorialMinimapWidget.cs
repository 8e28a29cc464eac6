using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Tutorial.Guides;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>Points at the minimap before the sectors tutorial starts. The bots wait meanwhile.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialMinimapWidget : TutorialScenarioWidget
{
    private const float ShadeAlpha = 0.9f;
    private const float MinSeconds = 2f;
    private const float ClickableSeconds = 3f;

    protected override async Task Handle(float delay, CancellationToken cancellation)
    {
        var bots = BattleLifecycle.Instance.Battle.BotController as RegularBotController;
        bots?.Pause();
        Shading.SetAlpha(ShadeAlpha);
        CatchInput(false);
        try
        {
            await Step.Seconds(delay, cancellation);
            await Step.Until(UIManager.Instance.IsWindowOpened<ControlSectorsWidget>, cancellation);
            if (UIManager.Instance.GetWindow<ControlSectorsWidget>()!.MinimapRoot is { } minimap)
                StartFollowTarget(minimap);
            CatchInput(true);
            TutorialDialogWidget.Show("[ui_tutorial_minimap_info]");
            await Step.Seconds(MinSeconds, cancellation);
            await WaitForTap(cancellation, ClickableSeconds);
            UIManager.Instance.DirectlyHide(this);
        }
        finally
        {
            bots?.Resume();
        }
    }
}
