using Grimtread.Client.UI;
using Grimtread.Model.Rewards;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>The face of a league reward of one kind.</summary>
public abstract class LeagueRewardCardBase : Component
{
    public Image Icon { get; init; } = null!;

    public Text Label { get; init; } = null!;

    public SceneObject ClaimedObject { get; init; } = null!;

    /// <summary>Shows the reward and returns true, or returns false when it is of another kind.</summary>
    public abstract bool SetReward(GameRewardItem.Base? reward, LeagueWindowProgressReward windowProgressReward);

    protected static (Image Icon, Text Label, SceneObject Claimed) CreateParts(Transform card) => (
        UIKit.Icon(card, "crate").At(Alignment.Top, 0f, -44f, 190f, 150f),
        UIKit.Title(card, "").Wrapped().Across(Alignment.Bottom, 24f, 84f, 16f),
        UIKit.Icon(card, "check").Tinted(Theme.Gain).At(Alignment.TopRight, -14f, -14f, 48f, 48f).Object);
}
