using Grimtread.Model;
using Grimtread.Model.Chance;
using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Server.Lobby.Boxes;
using Grimtread.Server.Players;
using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Grimtread.Server.Unplaced;

/// <summary>With some probability, puts the parts that unlock a new commander into a fixed slot.</summary>
public sealed class NewPartGiveOutBoxRule(BoxRuleConfig.NewPartGiveOut rule) : BaseBoxRule
{
    public override bool AppliesTo(int openedBoxes) => rule.Probability >= Random.Instance.Range(0f, 1f);

    public override void Modify(Box box, BoxConfig boxConfig, Profile profile)
    {
        var args = rule.ModifierNewPartArgs;
        if (args.PartTypeWeights.Draw(entry => entry.Weight) is not { } kind)
        {
            Log.Error("new part modifier :: invalid new part type");
            return;
        }

        if (kind.PartType != Part.Type.Commander)
            throw new ArgumentException($"New parts can only be commander parts, not {kind.PartType} parts.", nameof(boxConfig));
        if (args.CommanderRarityWeights.Draw(entry => entry.Weight) is not { } rarity)
        {
            Log.Info("new part modifier :: invalid rarity weight count");
            return;
        }

        if (CreateNewCommanderItem(rarity.CommanderRarity, profile) is not { } item)
            return;
        if (args.NewPartSlotIndex < box.Items.Count)
            box.Items[args.NewPartSlotIndex] = item;
        else
            Log.Error("new part modifier :: box size less than index for new part");
    }

    private static NewPartBoxItem? CreateNewCommanderItem(CommanderConfig.RarityType rarity, Profile profile)
    {
        // The storage is null while the game ships no commander file.
        var commanders = Application.Get<CommanderConfigStorage>(profile.UserCategory)?.GetCommanderConfigs(rarity) ?? [];
        var owned = profile.GameInventory.Slots.GetNotZeroLevelCommanderIds();
        var candidates = commanders.Select(commander => commander.ConfigId).Except(owned).ToList();
        return candidates.Count == 0 ? null : new NewPartBoxItem
        {
            Part = new CommanderPart { CommanderConfigId = candidates.Random() },
            Amount = CommanderUpgradeRequirementsStorage.Instance.GetConfig(rarity, toLevel: 1)?.PartsCount ?? 0,
        };
    }
}
