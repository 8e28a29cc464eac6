/*
 * Shows a day's reward with its icon, amount and a caption. Create builds an empty cell, and Show
 * fills it and can be called again to change it. The status selects the background from the Looks
 * table, while the claimed flag separately dims the reward and takes precedence in the caption.
 */
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Model.Rewards;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Lobby;

public enum DailyRewardStatus
{
    Regular = 0,
    Special = 1,
    Active = 2,
}

/// <summary>The look of a daily reward cell in one status.</summary>
public sealed record DailyRewardStatusVO(DailyRewardStatus Type, string BGSprite, Color BGColor);

/// <summary>One day of the daily rewards.</summary>
public sealed class DailyRewardCell : Component
{
    public const string ClaimedLocalizationKey = "[ui_daily_reward_claimed]";
    public const string ClaimLocalizationKey = "[ui_daily_reward_claim]";
    public const string DayLocalizationKey = "[ui_daily_reward_condition_day_label]";

    /// <summary>
    /// Holds one look for each status. A new status needs an entry here to get its own background.
    /// </summary>
    private static readonly DailyRewardStatusVO[] Looks =
    [
        new(DailyRewardStatus.Regular, "well", Color.White),
        new(DailyRewardStatus.Special, "plate", Color.Hex("#5B4590")),
        new(DailyRewardStatus.Active, "plate", Color.Hex("#8A6A1C")),
    ];

    public required Image Background { get; init; }

    public required Image RewardIcon { get; init; }

    public required Text Condition { get; init; }

    public required Text Amount { get; init; }

    public DailyRewardStatus CurCardStatus { get; private set; }

    public bool IsClaimed { get; private set; }

    public static DailyRewardCell Create(Transform parent)
    {
        var cell = UIKit.Decor(parent, "well");
        return cell.Object.Add(new DailyRewardCell
        {
            Background = cell,
            Condition = UIKit.Title(cell.Transform, "", 28f).Across(Alignment.Top, -20f, 40f, 12f),
            RewardIcon = UIKit.Icon(cell.Transform, "crate").At(Alignment.Center, 0f, 6f, 156f, 130f),
            Amount = UIKit.Title(cell.Transform, "", 40f).Across(Alignment.Bottom, 24f, 52f, 12f),
        });
    }

    /// <summary>
    /// Returns null for a status that has no entry in the table.
    /// </summary>
    public static DailyRewardStatusVO? GetCurRewardVO(DailyRewardStatus status) => Array.Find(Looks, look => look.Type == status);

    public void Show(int day, GameRewardItem.Base reward, DailyRewardStatus status, bool isClaimed)
    {
        (CurCardStatus, IsClaimed) = (status, isClaimed);
        // Without a look for the status, the cell keeps the background it had.
        if (GetCurRewardVO(status) is { } look)
            (Background.Sprite, Background.Color) = (Sprite.Load(look.BGSprite), look.BGColor);
        (RewardIcon.Sprite, _, Amount.Value) = RewardLook.Of(reward);
        // The caption and the background stay at full strength. The value of 1 restores a cell
        // that was dimmed by an earlier call.
        RewardIcon.Alpha = Amount.Alpha = isClaimed ? 0.35f : 1f;
        // Claimed wins over the status: an active cell that is claimed shows the claimed text on
        // the active background. An unclaimed special cell gets the day label, like a regular one.
        var key = isClaimed ? ClaimedLocalizationKey : status == DailyRewardStatus.Active ? ClaimLocalizationKey : DayLocalizationKey;
        // The day is passed to whichever text was chosen, and it affects nothing else in the cell.
        Condition.Value = Localization.Get(key, day);
    }
}
