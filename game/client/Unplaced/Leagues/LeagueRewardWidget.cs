/*
 * Presents one league with its shield, name and unlocks. Create builds a fixed set of hidden item
 * slots, and SetReward fills as many as the league needs, so the same widget can be given another
 * league later.
 */
using Grimtread.Client.UI;
using Grimtread.Model.Leagues;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>A league's shield and name, with the things that reaching it unlocks.</summary>
public sealed class LeagueRewardWidget : Component
{
    /// <summary>
    /// Slot i starts 18 + i * 128 from the right edge: at 18 and 146, two slots 120 wide leave a
    /// gap of 8.
    /// </summary>
    private const int ItemCount = 2;

    public required LeagueIco LeagueIco { get; init; }

    public required Text LeagueName { get; init; }

    public required IReadOnlyList<LeagueRewardItem> RewardItems { get; init; }

    /// <summary>The number of <see cref="RewardItems"/> in use.</summary>
    public int ActiveCount { get; private set; }

    public static LeagueRewardWidget Create(Transform parent)
    {
        var panel = UIKit.Decor(parent, "panel").Rect;
        return panel.Object.Add(new LeagueRewardWidget
        {
            LeagueIco = LeagueIco.Create(panel, Theme.Large).At(Alignment.Left, 22f, 0f, 106f, 110f),
            LeagueName = UIKit.Title(panel, "", 40f).Aligned(Alignment.Left).At(Alignment.Left, 146f, 0f, 200f, 56f),
            RewardItems =
            [
                .. Enumerable.Range(0, ItemCount)
                    .Select(i => LeagueRewardItem.Create(panel).At(Alignment.Right, -18f - i * 128f, 0f, 120f, 114f).Hidden()),
            ],
        });
    }

    public void SetReward(LeagueConfig league)
    {
        LeagueIco.UpdateIco(league.League);
        LeagueName.Value = Localization.Get("[ui_lobby_leagues_window_league_number]", league.League);
        // Unlocks beyond the number of slots aren't shown: three unlocks give a count of 2, and
        // none gives 0.
        ActiveCount = Math.Min(league.Unlocks.Count, RewardItems.Count);
        // Goes through every slot, not just the used ones, so that those left over from an earlier
        // league are hidden.
        foreach (var (index, item) in RewardItems.Index())
        {
            item.Object.SetActive(index < ActiveCount);
            // Guards the index into the unlocks, which may be fewer than the slots.
            if (index < ActiveCount)
                item.SetReward(league.Unlocks[index]);
        }
    }
}
