using Grimtread.Model.Rewards;
using Grimtread.Server.Lobby.Boxes;
using Grimtread.Server.Players;

namespace Grimtread.Server.Unplaced;

/// <summary>Shuffles a box's items. Those of the fixed kinds stay in place, unless three random picks in a row hit them.</summary>
public sealed class ShuffleItemsBoxRule(BoxRuleConfig.ShuffleItems rule) : BaseBoxRule
{
    private const int MaxDraws = 3;

    public override bool AppliesTo(int openedBoxes) => IsActive(rule, openedBoxes);

    public override void Modify(Box box, BoxConfig boxConfig, Profile profile)
    {
        var items = box.Items;
        for (var i = 0; i < items.Count; i++)
        {
            if (IsFixed(items[i]))
                continue;
            var other = Random.Instance.Range(0, items.Count);
            for (var draws = 1; draws < MaxDraws && IsFixed(items[other]); draws++)
                other = Random.Instance.Range(0, items.Count);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }

    private bool IsFixed(BoxItem item) => rule.ModifierShuffleArgs.FixedItemTypes.Contains(item.Type);
}
