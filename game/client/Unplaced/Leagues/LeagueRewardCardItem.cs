/*
 * Shows a league reward as an icon or, for some vehicle parts, as a rendered vehicle. Create
 * builds the parts, and SetReward picks the picture, text, glow and claimed mark from the reward
 * and the state of the progress reward that owns the card.
 */
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Model.Rewards;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>The card for every league reward but a game mode. Parts that complete a new vehicle show that vehicle's model.</summary>
public sealed class LeagueRewardCardItem : LeagueRewardCardBase
{
    public required SceneObject Glow { get; init; }

    public required RawImage Item3DImage { get; init; }

    public static LeagueRewardCardItem Create(Transform parent)
    {
        var card = UIKit.Group(parent, "item");
        var glow = UIKit.Decor(card, "halo").Tinted(Theme.Legendary.WithAlpha(0.5f)).At(Alignment.Top, 0f, 0f, 256f, 240f);
        var model = UIFactory.Box(card, "model").At(Alignment.Top, 0f, 0f, 250f, 250f).Object.Add(new RawImage { CatchesPointer = false });
        var (icon, label, claimed) = CreateParts(card);
        return card.Object.Add(
            new LeagueRewardCardItem { Icon = icon, Label = label, ClaimedObject = claimed, Glow = glow.Object, Item3DImage = model });
    }

    public override bool SetReward(GameRewardItem.Base? reward, LeagueWindowProgressReward windowProgressReward)
    {
        // Game modes belong to the other card. Anything else is accepted, null included, so
        // exactly one of the two cards takes a given reward.
        if (reward is GameRewardItem.BattleModeReward)
            return false;

        var look = RewardLook.Of(reward);
        // A model is shown only for a boxed vehicle part whose amount passes the full-vehicle
        // check. If no vehicle storage is found among the parents, the texture stays null and the
        // flat icon is shown instead, as the two exclude each other.
        Item3DImage.Texture = reward is GameRewardItem.BoxItem { RewardBoxItem: PartBoxItem { Part: VehiclePart part } item }
            && part.IsShowFullVehicleReward(item.Amount)
                ? Object.InParents<LeagueWindow3DVehiclesStorage>()?.Get3DVehicle(part.VehicleConfigId)
                : null;
        (Icon.Sprite, Icon.IsEnabled) = (look.Icon, Item3DImage.Texture == null);
        // Trimming removes the leftover space when the title or the amount is empty.
        Label.Value = $"{look.Title} {look.Amount}".Trim();
        Glow.SetActive(reward is GameRewardItem.BoxItem && windowProgressReward.IsAvailable);
        ClaimedObject.SetActive(windowProgressReward.IsClaimed);
        return true;
    }
}
