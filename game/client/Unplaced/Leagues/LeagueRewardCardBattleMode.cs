/*
 * Shows a league reward that is a game mode, with the mode's icon and title. Create builds the
 * card from the shared parts, and SetReward fills it or refuses the reward.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Model.Rewards;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Leagues;

public sealed class LeagueRewardCardBattleMode : LeagueRewardCardBase
{
    public static LeagueRewardCardBattleMode Create(Transform parent)
    {
        var card = UIKit.Group(parent, "battle mode");
        var (icon, label, claimed) = CreateParts(card);
        return card.Object.Add(new LeagueRewardCardBattleMode { Icon = icon, Label = label, ClaimedObject = claimed });
    }

    public override bool SetReward(GameRewardItem.Base? reward, LeagueWindowProgressReward windowProgressReward)
    {
        // A null reward fails this match too. Refusing comes before any part is changed, and the
        // caller uses the result to show or hide the card.
        if (reward is not GameRewardItem.BattleModeReward { BattleMode: var mode })
            return false;

        // Needs the global registry to exist by now; a null instance would throw here.
        Icon.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode);
        Label.Value = GameModeTexts.Title(mode);
        ClaimedObject.SetActive(windowProgressReward.IsClaimed);
        return true;
    }
}
