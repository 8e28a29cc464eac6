using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.UI.Dialogs;
using Vek.Engine.Routines;
using Vek.Engine.Storage;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

/// <summary>Points at the play button until the player has played a battle.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialGoBattleWidget : TutorialScenarioWidget
{
    public const string PrefsRegularKey = "tutorial_go_regular_battle";

    private const float MinReadingSeconds = 1f;

    private static bool _isForce;

    /// <summary>Makes the next <see cref="IsCanShow"/> return true.</summary>
    public static void ToggleForce() => _isForce = true;

    public static bool IsCanShow()
    {
        var isForced = _isForce;
        _isForce = false;
        return isForced || InternalLocalProfile.ComparativeTotalBattlesPlayed == 0;
    }

    public static bool IsMiniCompleted() => StoredSettings.GetInt(TutorialManager.PrefsMiniKey) == 1;

    public static void Show(float delay)
    {
        new LobbyEvent("tutorial_go_battle_widget_show").Launch();
        Hide();
        UIManager.Instance.Show<TutorialGoBattleWidget>(new TutorialScenarioWidgetArgs(delay));
    }

    public static new void Hide() => UIManager.Instance.DirectlyHide<TutorialGoBattleWidget>();

    protected override async Task Handle(float delay, CancellationToken cancellation)
    {
        var line = IsMiniCompleted() ? "[tutorial_go_battle_regular]" : "[tutorial_go_battle_mini]";
        CatchInput(false);
        await Step.Seconds(delay, cancellation);
        var main = await TutorialWindows.WaitFor<LobbyMainInterface>(cancellation);
        await Step.Until(() => IsUncovered(main.ButtonPlay) && !InfoWindow.IsOpen, cancellation);

        CatchInput(true);
        StartFollowButton(main.ButtonPlay);
        TutorialDialogWidget.Show(line);
        await Step.Seconds(MinReadingSeconds, cancellation); // a double click on the window before must not start a battle
        await WaitForTap(cancellation);

        StoredSettings.SetInt(PrefsRegularKey, 1);
        new LobbyEvent("tutorial_go_battle_regular_widget_complete").Launch();

        // Closed first, so that the lobby is usable if the battle can't be started.
        Hide();
        main.ButtonPlay.Click();
    }

    private static bool IsUncovered(Button button) =>
        HitTest.At(button.Rect.WorldCenter) is { } front && front.Transform.IsChildOf(button.Transform);
}
