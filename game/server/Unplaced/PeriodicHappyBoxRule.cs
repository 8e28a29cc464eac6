using Grimtread.Model.Chance;
using Grimtread.Model.Rewards;
using Grimtread.Server.Lobby.Boxes;
using Grimtread.Server.Players;
using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Grimtread.Server.Unplaced;

/// <summary>In every n-th box, replaces some items by bonus-size ones.</summary>
public sealed class PeriodicHappyBoxRule(BoxRuleConfig.PeriodicHappySlot rule) : BaseBoxRule
{
    private const int MaxPicks = 20;

    public override bool AppliesTo(int openedBoxes) =>
        IsActive(rule, openedBoxes) && rule.Period != 0 && (openedBoxes + 1) % rule.Period == 0;

    public override void Modify(Box box, BoxConfig boxConfig, Profile profile)
    {
        var weights = rule.ModifierArgs.RandomizerWeights;
        var candidates = Enumerable.Range(0, Math.Min(box.Items.Count, weights.Count)).ToList();
        for (var i = 0; i < rule.ModifierArgs.HappySlotsCount; i++)
        {
            if (candidates.Count == 0)
            {
                Log.Error($"happy slot modifier :: no happy slot candidates box size {box.Items.Count} type {box.BoxType}");
                return;
            }

            var index = candidates.Draw(candidate => weights.GetValueOrDefault(candidate));
            candidates.Remove(index);
            if (PickHappyItem(box, index, boxConfig, profile) is { } item)
                box.Items[index] = item;
        }
    }

    /// <summary>An item from a bonus-size box that duplicates none of the other items, or null.</summary>
    private static BoxItem? PickHappyItem(Box box, int index, BoxConfig boxConfig, Profile profile)
    {
        for (var pick = 0; pick < MaxPicks; pick++)
        {
            var happyItems = BoxGenerator.CreateBox(boxConfig, profile, BoxDrop.DropSize.Bonus).Items;
            if (happyItems.Count == 0)
            {
                Log.Error("No slots in happy box");
                return null;
            }

            var item = index < happyItems.Count ? happyItems[index] : happyItems.Random();
            if (!box.Items.Where((_, other) => other != index).Any(origin => BoxGenerator.IsDublicate(origin, item)))
                return item;
        }

        Log.Error($"Can't generate unique happy slot for {box.BoxType} and league {profile.GameInventory.Player.MaxLeague.Value}");
        return null;
    }
}
