using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Core.Configuration;

namespace Grimtread.Server.Players.Inventories;

/// <summary>
/// The player's vehicles, gear and commanders. The lists are the saved ones: after editing a slot in place, mark its list changed. A slot
/// at level 0 only holds parts.
/// </summary>
public sealed class SlotsModel
{
    private readonly InventoryItem<List<GearSlot>> _gears;
    private readonly InventoryItem<List<CommanderSlot>> _commanders;
    private readonly InventoryItem<List<VehicleSlot>> _vehicles;

    public SlotsModel(Inventory inventory, SaveModel.Slots saved)
    {
        _gears = inventory.ServerItem(InventoryCode.Slots.Gears, () => saved.Gears, value => saved.Gears = value);
        _commanders = inventory.ServerItem(InventoryCode.Slots.Commanders, () => saved.Commanders, value => saved.Commanders = value);
        _vehicles = inventory.ServerItem(InventoryCode.Slots.Vehicles, () => saved.Vehicles, value => saved.Vehicles = value);
        foreach (var vehicle in saved.Vehicles)
            vehicle.Setup(saved.Gears, saved.Commanders);
    }

    public List<VehicleSlot> GetVehicleSlots() => _vehicles.Value;

    public List<GearSlot> GetGearSlots() => _gears.Value;

    public List<CommanderSlot> GetCommanderSlots() => _commanders.Value;

    /// <summary>The player's slot for the vehicle, or null.</summary>
    public VehicleSlot? FindVehicleSlot(VehicleConfig.Identifier id) => _vehicles.Value.Find(slot => slot.VehicleConfigId == id);

    /// <summary>The player's slot for the vehicle, or a detached level-0 slot whose changes are not saved.</summary>
    public VehicleSlot GetVehicleSlot(VehicleConfig.Identifier id) => FindVehicleSlot(id) ?? new VehicleSlot { VehicleConfigId = id };

    public GearSlot? GetGearSlot(GearConfig.Identifier id) => _gears.Value.Find(slot => slot.GearConfigId == id);

    public CommanderSlot? GetCommanderSlot(CommanderConfig.Identifier id) => _commanders.Value.Find(slot => slot.CommanderConfigId == id);

    public List<VehicleConfig.Identifier> GetNotZeroLevelVehicleIds() =>
        [.. _vehicles.Value.Where(slot => slot.Level != 0).Select(slot => slot.VehicleConfigId)];

    public List<GearConfig.Identifier> GetNotZeroLevelGearIds() =>
        [.. _gears.Value.Where(slot => slot.Level != 0).Select(slot => slot.GearConfigId)];

    public List<CommanderConfig.Identifier> GetNotZeroLevelCommanderIds() =>
        [.. _commanders.Value.Where(slot => slot.Level != 0).Select(slot => slot.CommanderConfigId)];

    public void MakeVehiclesChanged() => _vehicles.MakeChanged();

    public void MakeGearsChanged() => _gears.MakeChanged();

    public void MakeCommandersChanged() => _commanders.MakeChanged();

    /// <summary>Adds parts, creating a level-0 slot when the player has no slot for them.</summary>
    public void Add(Part? part, int amount)
    {
        switch (part)
        {
            case VehiclePart { VehicleConfigId: var id }:
                (FindVehicleSlot(id) ?? Append(_vehicles, new VehicleSlot { VehicleConfigId = id })).PartsCount += amount;
                MakeVehiclesChanged();
                break;
            case GearPart { GearConfigId: var id }:
                (GetGearSlot(id) ?? Append(_gears, new GearSlot { GearConfigId = id })).PartsCount += amount;
                MakeGearsChanged();
                break;
            case CommanderPart { CommanderConfigId: var id }:
                (GetCommanderSlot(id) ?? Append(_commanders, new CommanderSlot { CommanderConfigId = id })).PartsCount += amount;
                MakeCommandersChanged();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(part), part?.PartType, "Expected a vehicle, gear or commander part.");
        }
    }

    /// <summary>Creates a slot at this level. An existing slot is left as it is, even at level 0.</summary>
    public VehicleSlot AddVehicleProgress(VehicleConfig.Identifier vehicle, int level) =>
        FindVehicleSlot(vehicle) ?? Append(_vehicles, new VehicleSlot { VehicleConfigId = vehicle, Level = level });

    /// <summary>Makes sure that the player has the vehicle at level 1 or higher.</summary>
    public void Unlock(VehicleConfig.Identifier vehicle)
    {
        var slot = AddVehicleProgress(vehicle, 0);
        if (slot.Level == 0)
            Upgrade(slot);
    }

    /// <summary>Adds every vehicle that the player lacks, at its maximum level.</summary>
    public void AddVehicleMaxProgress(UserCategory category)
    {
        var upgrades = Application.Get<VehicleUpgradeConfigStorage>(category);
        foreach (var vehicle in Enum.GetValues<VehicleConfig.Identifier>().Where(id => id != VehicleConfig.Identifier.Undefined))
            AddVehicleProgress(vehicle, upgrades.GetMaxLevel(vehicle));
    }

    /// <summary>Records a skin of a vehicle that the player has a slot for. The index is taken modulo 32.</summary>
    public void AddSkin(VehicleConfig.Identifier vehicle, int index)
    {
        GetVehicleSlot(vehicle).OwnedSkins |= 1u << index;
        MakeVehiclesChanged();
    }

    public bool IsSkinOwned(VehicleConfig.Identifier vehicle, int index) => (GetVehicleSlot(vehicle).OwnedSkins & (1u << index)) != 0;

    public void SetTalents(VehicleSlot slot, IEnumerable<short> talents)
    {
        slot.Talents = [.. talents];
        MakeVehiclesChanged();
    }

    public void Upgrade(VehicleSlot slot)
    {
        slot.Level++;
        MakeVehiclesChanged();
    }

    /// <summary>Raises the commander's level and consumes the parts for it.</summary>
    public void Upgrade(CommanderSlot slot, UserCategory userCategory)
    {
        slot.PartsCount -= slot.UpgradeRequirements(userCategory)?.PartsCount
            ?? throw new InvalidOperationException($"{slot.CommanderConfigId} has no requirements for level {slot.Level + 1}.");
        slot.Level++;
        MakeCommandersChanged();
    }

    /// <summary>Unlocks, free of charge, every commander whose parts cover the first level.</summary>
    public void UpgradeZeroCommanderSlots(UserCategory userCategory)
    {
        foreach (var slot in _commanders.Value)
        {
            if (slot.Level == 0 && slot.PartsCount >= slot.UpgradeRequirements(userCategory)?.PartsCount)
                Upgrade(slot, userCategory);
        }
    }

    /// <summary>Removes all vehicles and gear. Commanders stay.</summary>
    public void Clear()
    {
        _vehicles.Value = [];
        _gears.Value = [];
    }

    private static T Append<T>(InventoryItem<List<T>> item, T slot)
    {
        item.Value.Add(slot);
        item.MakeChanged();
        return slot;
    }
}
