/*
 * Lays out seven reward cells in a row and exposes them through Cells, in order of their day.
 * OnShow does nothing, so the opener has to call Show on each cell.
 */
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

public sealed record DailyRewardWindowArg(int StreakId) : IWindowArgs;

/// <summary>The window for a week of daily rewards. The code that opens it fills its cells.</summary>
[Window(WindowItemType.Popup)]
public sealed class DailyRewardWindow : Window
{
    private const int Days = 7;

    public required IReadOnlyList<DailyRewardCell> Cells { get; init; }

    public override bool IsCloseAvailable => false;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("daily reward", "[ui_daily_reward_title]", 1620f, 520f).HidingOnClose();
        // Days / 2 is 3 in whole numbers, so the offsets run from -666 through 0 for the fourth
        // cell to 666.
        var cells = Enumerable.Range(0, Days)
            .Select(day => DailyRewardCell.Create(frame.Body).At(Alignment.Bottom, (day - Days / 2) * 222f, 44f, 206f, 326f));
        // The query is lazy, so the cells are created here, once, as the list is filled.
        return frame.Attach(new DailyRewardWindow { Cells = [.. cells] });
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
