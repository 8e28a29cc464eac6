using Grimtread.Model.Equipment;
using Grimtread.Model.Leagues;
using Grimtread.Model.Rewards;
using Grimtread.Server.Players;
using Vek.Core.Collections;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Server.Lobby.Boxes;

/// <summary>Decides what a reward box holds for a player. It changes nothing but the box.</summary>
public static class BoxGenerator
{
    private const int MaxAttempts = 31;

    /// <summary>The player's next box of a type: the scripted preset while there is one, then a random box.</summary>
    /// <param name="rules">Applied to a random box, in order.</param>
    public static Box GetBox(BoxType boxType, BoxPresetConfig presets, BoxConfig config, Profile player, IEnumerable<BaseBoxRule> rules)
    {
        var opened = player.Save.Model.StatisticsData.GetTotalBoxesOpened(boxType);
        if (presets.GetBoxPreset(boxType, opened) is { } preset)
        {
            List<BoxItem> items = [.. preset.Items];
            items.FastRemoveAll(item => !BoxExclusions.IsAvailable(item, player.UserCategory));
            return new Box { BoxType = boxType, Items = items };
        }

        var box = CreateBox(config, player);
        foreach (var rule in rules.Where(rule => rule.AppliesTo(opened)))
            rule.Modify(box, config, player);
        return box;
    }

    /// <summary>Fills each slot at random. The box may hold fewer items than it has slots.</summary>
    /// <param name="fixedSize">The size of every drop; null for a random size in each slot.</param>
    public static Box CreateBox(BoxConfig config, Profile player, BoxDrop.DropSize? fixedSize = null)
    {
        var league = player.GameInventory.Player.MaxLeague.Value;
        var categories = config.GetCategories(league);
        var exclusions = BoxExclusions.Of(player);
        var box = new Box { BoxType = config.BoxType };
        foreach (var slot in config.GetSlots(league))
        {
            if (!TryFillSlot(box, slot, categories, exclusions, fixedSize))
                Log.Info("Warning: Not given, skip item " + slot.ToJsonString(writeTypes: true));
        }

        return box;
    }

    /// <summary>
    /// Creates a box with parts of one of the candidates that the player can use, or with the substitutes when no candidate fits.
    /// </summary>
    public static Box CreateBox(IEnumerable<Part> candidates, int amount, Profile player, IEnumerable<BoxItem> substituteItems)
    {
        var exclusions = BoxExclusions.Of(player);
        var usable = candidates.Select(part => new PartBoxItem { Part = part, Amount = amount }).Where(exclusions.Allows).ToList();
        return new Box { Items = usable.Count > 0 ? [usable.Random()] : [.. substituteItems] };
    }

    public static List<BoxItem> CreateCompleteGear(GearConfig.Identifier gearId) =>
        [new PartBoxItem { Part = new GearPart { GearConfigId = gearId }, Amount = 1 }];

    /// <summary>Whether two items are of one kind. Ordinary parts of different things are not duplicates.</summary>
    public static bool IsDublicate(BoxItem origin, BoxItem other) =>
        origin.Type == other.Type && (origin.Type != BoxItemType.Part || origin.Name == other.Name);

    /// <summary>Whether the item may drop: currency always, a part only when one of the leagues unlocks it.</summary>
    public static bool IsAllowedByLeagues(IEnumerable<LeagueConfig> leagues, BoxItem item) =>
        item is not BasePartBoxItem { Part: var part } || leagues.SelectMany(league => league.Unlocks).Any(unlock => part switch
        {
            VehiclePart vehicle => unlock.IsUnlockFor(vehicle.VehicleConfigId),
            GearPart gear => unlock.IsUnlockFor(gear.GearConfigId),
            CommanderPart commander => unlock.IsUnlockFor(commander.CommanderConfigId),
            _ => false,
        });

    /// <summary>
    /// Fills a slot with a random item. Returns false when no attempt gave an acceptable one; rolling "nothing" counts as filled.
    /// </summary>
    private static bool TryFillSlot(
        Box box, BoxDrop.Slot slot, BoxDrop.Category.Base[] categories, BoxExclusions exclusions, BoxDrop.DropSize? fixedSize)
    {
        for (var attempt = 0; attempt < MaxAttempts; attempt++)
        {
            var size = fixedSize ?? slot.GetDropSize();
            var type = slot.GetDropType(exclusions.LeavesVehicleIn(categories), true, exclusions.LeavesCommanderIn(categories));
            if (type == BoxDrop.DropType.Nothing)
                return true;
            if (GetCategory(categories, size, type)?.GetItem() is not { } item)
                continue;
            if (box.Items.Exists(origin => IsDublicate(origin, item)) || !exclusions.Allows(item))
                continue;

            box.Items.Add(item);
            return true;
        }

        return false;
    }

    private static BoxDrop.Category.Base? GetCategory(BoxDrop.Category.Base[] categories, BoxDrop.DropSize size, BoxDrop.DropType type)
    {
        var suitable = Array.FindAll(categories, category => category.DropSize == size && category.DropType == type);
        if (suitable.Length > 0)
            return suitable.Random();
        Log.Info($"BoxConfigExtensions : GetCategory : suitableCategories.Count == 0; dropSize {size}; type {type}");
        return null;
    }
}
