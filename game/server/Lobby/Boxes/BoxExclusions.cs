using Grimtread.Model;
using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;
using Vek.Core.Configuration;

namespace Grimtread.Server.Lobby.Boxes;

/// <summary>The parts that a player has no use for, and that a box therefore does not hold.</summary>
/// <param name="Vehicles">Available vehicles that the player does not own.</param>
/// <param name="Commanders">Commanders that can take no more parts.</param>
public sealed record BoxExclusions(
    IReadOnlyList<VehicleConfig.Identifier> Vehicles, IReadOnlyList<CommanderConfig.Identifier> Commanders, UserCategory Category)
{
    public static BoxExclusions Of(Profile profile)
    {
        var (slots, category) = (profile.GameInventory.Slots, profile.UserCategory);
        var available = Application.Get<VehicleConfigStorage>(category).AvailableVehicleConfigs.Select(vehicle => vehicle.ConfigId);
        var full = slots.GetCommanderSlots().Where(slot =>
            slot.IsMaxLevel || (slot.IsPreMaxLevel && slot.PartsCount >= slot.UpgradeRequirements(category)?.PartsCount));
        return new BoxExclusions(
            slots.GetVehicleSlots().Count == 0 ? [] : [.. available.Except(slots.GetNotZeroLevelVehicleIds())],
            [.. full.Select(slot => slot.CommanderConfigId)],
            category);
    }

    /// <summary>Returns false for a part of an unavailable vehicle, and true for any other item.</summary>
    public static bool IsAvailable(BoxItem item, UserCategory category) =>
        item is not BasePartBoxItem { Part: VehiclePart part }
        || Application.Get<VehicleConfigStorage>(category).GetConfig(part.VehicleConfigId) is { IsAvailable: true };

    public bool Allows(BoxItem item) => !IsExcludingItem(item) && IsAvailable(item, Category);

    /// <summary>True when a slot may draw vehicle parts from these categories.</summary>
    public bool LeavesVehicleIn(IEnumerable<BoxDrop.Category.Base> categories) =>
        Vehicles.Count == 0 || categories.OfType<BoxDrop.Category.Vehicle>().Any(drop => !Vehicles.Contains(drop.VehicleConfigId));

    /// <summary>True when a slot may draw commander parts from these categories.</summary>
    public bool LeavesCommanderIn(IEnumerable<BoxDrop.Category.Base> categories) =>
        Commanders.Count == 0 || categories.OfType<BoxDrop.Category.Commander>().Any(drop => !Commanders.Contains(drop.CommanderConfigId));

    /// <summary>Whether the item is excluded from boxes. Nothing is excluded for a player who owns every vehicle.</summary>
    private bool IsExcludingItem(BoxItem item) => Vehicles.Count > 0 && (item as BasePartBoxItem)?.Part switch
    {
        VehiclePart part => Vehicles.Contains(part.VehicleConfigId),
        CommanderPart part => Commanders.Contains(part.CommanderConfigId),
        _ => false,
    };
}
